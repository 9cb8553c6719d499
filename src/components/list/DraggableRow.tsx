import { useLayoutEffect, useState, type ReactNode } from 'react'
import { Animated } from 'react-native'
import { PanGestureHandler, State } from 'react-native-gesture-handler'

import { isWeb } from '@/platform/os/os'

import type { DragHandlers, RowDrag } from './useRowDrag'

const LONG_PRESS = 300
const useNativeDriver = !isWeb
const MAKE_WAY = { duration: 150, useNativeDriver }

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

/**
 * A row of `ReorderableList`: it can be dragged, and moves aside for another dragged row. Lists
 * recycle views for other rows, even during a drag, and the gesture stays with its view.
 */
export function DraggableRow({ rowKey, index, drag, handlers, isLocked, children }: Props) {
  const { fingerY, onLift, onRelease } = handlers
  const [offset] = useState(() => new Animated.Value(0))
  const [followFinger] = useState(() =>
    Animated.event([{ nativeEvent: { absoluteY: fingerY } }], { useNativeDriver }),
  )

  const shift = drag && getShift(index, drag)
  useLayoutEffect(() => {
    if (shift !== undefined) Animated.timing(offset, { ...MAKE_WAY, toValue: shift }).start()
  }, [offset, shift])

  const isDragging = drag !== undefined
  useLayoutEffect(() => {
    // After the drop the list renders the row in its new place, so the shift ends at once.
    if (isDragging) return () => offset.setValue(0)
  }, [offset, isDragging])

  return (
    <PanGestureHandler
      enabled={!isLocked}
      activateAfterLongPress={LONG_PRESS}
      touchAction="pan-y"
      onGestureEvent={followFinger}
      onHandlerStateChange={({ nativeEvent: { state, oldState, absoluteY } }) => {
        if (state === State.ACTIVE) onLift(rowKey, index, absoluteY)
        if (oldState === State.ACTIVE) onRelease(state === State.END)
      }}
    >
      <Animated.View
        style={[
          { transform: [{ translateY: offset }] },
          drag && { opacity: drag.key === rowKey ? 0 : 0.6 },
        ]}
      >
        {children}
      </Animated.View>
    </PanGestureHandler>
  )
}
