import { useWindowDimensions } from 'react-native'

import { getAppDimensions, type Size } from './scale'

/** Use in place of `useWindowDimensions`: in a wide browser the app is narrower than the window. */
export function useAppDimensions(): Size {
  useWindowDimensions()
  return getAppDimensions()
}
