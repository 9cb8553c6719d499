import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

import { getNavigationOptions } from '@/components/header/getNavigationOptions'
import type { ScreenNavigation } from '@/core/screenProps'
import { type TextKey, translateText } from '@/i18n/translate'

export function unbuiltScreen(title: TextKey) {
  return function UnbuiltScreen() {
    const navigation = useNavigation<ScreenNavigation>()
    useLayoutEffect(() => {
      navigation.setOptions(
        getNavigationOptions({ headerShown: true, title: translateText(title) }),
      )
    }, [navigation])
    return null
  }
}
