import { useMemo } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

/**
 * The content style of a list with no tab bar under it: its last row clears the bottom safe-area
 * inset.
 */
export function useSafeListEnd() {
  const { bottom } = useSafeAreaInsets()
  return useMemo(() => ({ paddingBottom: bottom }), [bottom])
}
