import { useLayoutEffect } from 'react'

import { getNavButton } from '@/components/header/getNavigationOptions'
import { NavButtonTypes, ShareTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { share } from '@/features/sharing/share'
import { translateText } from '@/i18n/translate'

type Route = 'DISCOVER_LANGUAGE_DETAIL' | 'SELECT_BIBLE_LANGUAGE' | 'TRANSLATE_LANGUAGE_DETAIL'

/** The header of a language's page; its Bibles are not listed yet. */
export function LanguagePage({ navigation, route }: ScreenProps<Route>) {
  const { language, showHeader } = route.params

  useLayoutEffect(() => {
    const title = language.autonym || language.name
    const onPress = () =>
      share({
        type: ShareTypes.LANGUAGE,
        id: language.id,
        title: `${title} - ${translateText('language')}`,
        metadata: { params: { showHeader, language } },
      })
    navigation.setOptions({ title, headerRight: getNavButton(NavButtonTypes.SHARE, { onPress }) })
  }, [navigation, language, showHeader])

  return null
}
