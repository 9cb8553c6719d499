import { useRoute } from '@react-navigation/native'
import { type ReactNode, useCallback, useSyncExternalStore } from 'react'
import type { Animated, StyleProp, TextStyle, ViewStyle } from 'react-native'

interface HeaderOptions {
  title?: string
  /** Replaces the back button. */
  headerLeft?: () => ReactNode
  headerRight?: () => ReactNode
  /** A `height` excludes the status bar. */
  headerStyle?: Animated.WithAnimatedValue<ViewStyle>
  headerTitleStyle?: StyleProp<TextStyle>
  /** The header is transparent, and the screen begins under it. */
  headerTransparent?: boolean
}

const none: HeaderOptions = {}
const optionsByRoute = new Map<string, HeaderOptions>()
const listeners = new Set<() => void>()

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Sets the header of the calling screen. */
export function useSetHeader() {
  const { key } = useRoute()
  return useCallback(
    (options: HeaderOptions) => {
      optionsByRoute.set(key, { ...optionsByRoute.get(key), ...options })
      listeners.forEach((listener) => listener())
    },
    [key],
  )
}

/** The options that the route's screen has set. */
export const useHeaderOptions = (routeKey: string) =>
  useSyncExternalStore(subscribe, () => optionsByRoute.get(routeKey) ?? none)

/** Called by the header when it unmounts. */
export const forgetHeaderOptions = (routeKey: string) => void optionsByRoute.delete(routeKey)
