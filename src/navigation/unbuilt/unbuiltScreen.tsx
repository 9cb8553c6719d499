import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

import { getNavigationOptions } from '@/components/header/getNavigationOptions'
import type { ScreenNavigation } from '@/core/screenProps'
import { type TextKey, translateText } from '@/i18n/translate'

import { followLanguage } from '../followLanguage'

export function unbuiltScreen(title: TextKey) {
  return followLanguage(function UnbuiltScreen() {
    const navigation = useNavigation<ScreenNavigation>()
    useLayoutEffect(() => {
      navigation.setOptions(
        getNavigationOptions({ headerShown: true, title: translateText(title) }),
      )
    }, [navigation])
    return null
  })
}
