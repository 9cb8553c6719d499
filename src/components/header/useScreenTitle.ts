import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

/** Puts the title into the header of the screen. */
export function useScreenTitle(title: string | undefined) {
  const navigation = useNavigation()
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])
}
