import { useRoute } from '@react-navigation/native'
import type { StackNavigationOptions } from '@react-navigation/stack'
import { useCallback, useSyncExternalStore } from 'react'

type HeaderOptions = Pick<
  StackNavigationOptions,
  'title' | 'headerLeft' | 'headerRight' | 'headerStyle' | 'headerTitleStyle'
>

const none: HeaderOptions = {}
const optionsByRoute = new Map<string, HeaderOptions>()
const listeners = new Set<() => void>()

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/**
 * Sets the header of the calling screen. `navigation.setOptions` would do the same, but it also
 * re-renders the whole navigator with every screen's frame.
 */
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

/** What the route's screen has set. */
export const useHeaderOptions = (routeKey: string) =>
  useSyncExternalStore(subscribe, () => optionsByRoute.get(routeKey) ?? none)

/** For the header's unmounting. */
export const forgetHeaderOptions = (routeKey: string) => void optionsByRoute.delete(routeKey)
