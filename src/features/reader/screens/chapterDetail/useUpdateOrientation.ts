import { useFocusEffect } from '@react-navigation/native'

import { lockOrientation } from '@/platform/orientation/orientation'
import { useAppDimensions } from '@/theme/useAppDimensions'

function letTurn() {
  lockOrientation('any')
  return () => lockOrientation('portrait')
}

/** The reader may be turned sideways, unlike the screens around it. Tells whether it is. */
export function useUpdateOrientation() {
  useFocusEffect(letTurn)
  const { width, height } = useAppDimensions()
  return width > height
}
