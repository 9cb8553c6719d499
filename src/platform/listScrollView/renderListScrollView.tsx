import { Animated, type ScrollViewProps } from 'react-native'

/**
 * The last event of a scroll comes 100 ms after it. If the screen has been covered by then, it says
 * that the list is at its top, and the list would have no rows where it shows again. Unlike the plain
 * scroll view, the animated one also reports what comes in between.
 */
export const renderListScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <Animated.ScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event)
    }}
  />
)
