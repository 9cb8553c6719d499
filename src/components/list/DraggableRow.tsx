import { useCallback, useLayoutEffect, useMemo, type ReactNode } from 'react'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { useLatest } from '@/core/utils/useLatest'

import type { DragHandlers, RowDrag } from './useRowDrag'

const LONG_PRESS = 300
const MAKE_WAY = { duration: 150 }

interface Props {
  rowKey: string
  index: number
  /** The drag under way, of this row or another. */
  drag: RowDrag | undefined
  handlers: DragHandlers
  isLocked: boolean
  children: ReactNode
}

function getShift(index: number, { from, to, height }: RowDrag) {
  if (from < index && index <= to) return -height
  return to <= index && index < from ? height : 0
}

/** A row of `ReorderableList`: it can be dragged, and moves aside for another dragged row. */
export function DraggableRow({ rowKey, index, drag, handlers, isLocked, children }: Props) {
  const { onLift, onMove, onRelease } = handlers
  const startY = useSharedValue(0)

  // Lists recycle views for other rows, even during a drag, and the gesture stays with its view.
  const shown = useLatest({ rowKey, index })
  const lift = useCallback(() => onLift(shown.current.rowKey, shown.current.index), [onLift, shown])

  const pan = useMemo(
    () =>
      Gesture.Pan()
        .enabled(!isLocked)
        .activateAfterLongPress(LONG_PRESS)
        .onStart(({ absoluteY }) => {
          startY.set(absoluteY)
          onMove(0)
          scheduleOnRN(lift)
        })
        .onUpdate(({ absoluteY }) => onMove(absoluteY - startY.get()))
        .onEnd((_, isDropped) => scheduleOnRN(onRelease, isDropped)),
    [isLocked, startY, lift, onMove, onRelease],
  )

  const shift = drag && getShift(index, drag)
  const offset = useSharedValue(0)
  useLayoutEffect(() => {
    // After the drop the list renders the row in its new place, so the shift ends at once.
    offset.set(shift === undefined ? 0 : withTiming(shift, MAKE_WAY))
  }, [offset, shift])
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <Animated.View style={[motion, drag && { opacity: drag.key === rowKey ? 0 : 0.6 }]}>
        {children}
      </Animated.View>
    </GestureDetector>
  )
}
