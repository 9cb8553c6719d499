import { useFocusEffect } from '@react-navigation/native'

import { lockOrientation } from '@/platform/orientation/orientation'
import { useAppDimensions } from '@/theme/useAppDimensions'

function letTurn() {
  lockOrientation('any')
  return () => lockOrientation('portrait')
}

/**
 * Allows landscape in the reader, unlike the screens around it. Returns whether it is in landscape.
 */
export function useUpdateOrientation() {
  useFocusEffect(letTurn)
  const { width, height } = useAppDimensions()
  return width > height
}
