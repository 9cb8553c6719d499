import { ScrollView, type ScrollViewProps } from 'react-native'

/**
 * The last event of a scroll comes 100 ms after it. If the screen has been covered by then, it says
 * that the list is at its top, and the list would have no rows where it shows again.
 */
export const renderListScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <ScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event)
    }}
  />
)
