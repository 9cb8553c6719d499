import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'

/** A slide that is interrupted, or whose screen is removed, reports no end. */
const LONGEST_SLIDE_MS = 800

const slides = new Map<string, ReturnType<typeof setTimeout>>()
const listeners = new Set<() => void>()

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export function setSliding(routeKey: string, isSliding: boolean) {
  const end = () => setSliding(routeKey, false)
  clearTimeout(slides.get(routeKey))
  if (isSliding) slides.set(routeKey, setTimeout(end, LONGEST_SLIDE_MS))
  else slides.delete(routeKey)
  listeners.forEach((listener) => listener())
}

/** Takes all presses while a screen slides, so that a double tap does not act on two screens. */
export function SlideShield() {
  const isSliding = useSyncExternalStore(subscribe, () => slides.size > 0)
  return (
    isSliding && <View testID="slide-shield" collapsable={false} style={StyleSheet.absoluteFill} />
  )
}
