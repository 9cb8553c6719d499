import { useRef } from 'react'
import { Animated, type GestureResponderEvent, type ScrollViewProps } from 'react-native'

/** Moves that are further apart, in milliseconds, belong to two drags. */
const PAUSE = 300

/** Calls back at the first move of a finger or wheel: react-native-web has no `onScrollBeginDrag`. */
function useDragStart(onScrollBeginDrag: ScrollViewProps['onScrollBeginDrag']) {
  const movedAt = useRef(-Infinity)
  function onMove(event: GestureResponderEvent) {
    const now = Date.now()
    if (now - movedAt.current > PAUSE) onScrollBeginDrag?.(event as never)
    movedAt.current = now
  }
  return { onTouchMove: onMove, onWheel: onMove }
}

/**
 * The last event of a scroll comes 100 ms after it. If the screen has been covered by then, it says
 * that the list is at its top, and the list would have no rows where it shows again. Unlike the plain
 * scroll view, the animated one also reports what comes in between.
 */
function ListScrollView({ onScroll, onScrollBeginDrag, ...props }: ScrollViewProps) {
  return (
    <Animated.ScrollView
      {...props}
      {...useDragStart(onScrollBeginDrag)}
      onScroll={(event) => {
        if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event)
      }}
    />
  )
}

export const renderListScrollView = (props: ScrollViewProps) => <ListScrollView {...props} />
