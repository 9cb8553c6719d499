import { useRef, useState } from 'react'
import type { GestureResponderEvent, ViewProps, ViewInstance } from 'react-native'

import { getTimeAt } from './sleepScale'

const DRAG_DISTANCE = 8

/** Takes a touch from the labels once it moves sideways; one that moves up or down scrolls. */
export function useSleepDrag(onRelease: (seconds: number) => void) {
  const barRef = useRef<ViewInstance>(null)
  const start = useRef<{ x: number; y: number }>(undefined)
  const [preview, setPreview] = useState<number>()

  function timeOf({ nativeEvent }: GestureResponderEvent) {
    const bar = barRef.current?.getBoundingClientRect()
    return bar && getTimeAt(nativeEvent.pageX - bar.left, bar.width)
  }

  const dragHandlers: ViewProps = {
    onStartShouldSetResponderCapture({ nativeEvent }) {
      start.current = { x: nativeEvent.pageX, y: nativeEvent.pageY }
      return false
    },
    onMoveShouldSetResponderCapture({ nativeEvent }) {
      if (!start.current) return false
      const sideways = Math.abs(nativeEvent.pageX - start.current.x)
      return sideways > Math.max(DRAG_DISTANCE, Math.abs(nativeEvent.pageY - start.current.y))
    },
    onResponderGrant(event) {
      setPreview(timeOf(event))
      // Keeps a native scroll view from taking the drag over.
      return true
    },
    onResponderMove: (event) => setPreview(timeOf(event)),
    onResponderTerminationRequest: () => false,
    onResponderTerminate: () => setPreview(undefined),
    onResponderRelease(event) {
      const seconds = timeOf(event)
      start.current = undefined
      setPreview(undefined)
      if (seconds !== undefined) onRelease(seconds)
    },
  }

  return { barRef, preview, dragHandlers }
}
