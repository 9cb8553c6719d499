import { useNavigation } from '@react-navigation/native'
import { type ComponentType, useState, useSyncExternalStore } from 'react'

import { getLocale, subscribeToLocale } from '@/i18n/translate'

export const useLocale = () => useSyncExternalStore(subscribeToLocale, getLocale)

/**
 * Shows an open screen in a newly chosen language. A screen in the background is remounted, which
 * also renews its memoised texts and its header. The focused one is only re-rendered: it has made
 * the change, and needs its state to finish it.
 */
export function followLanguage<Props extends object>(Screen: ComponentType<Props>) {
  return function FollowLanguage(props: Props) {
    const navigation = useNavigation()
    const locale = useLocale()
    const [shown, setShown] = useState({ locale, key: 0 })

    if (shown.locale !== locale) {
      setShown({ locale, key: navigation.isFocused() ? shown.key : shown.key + 1 })
    }

    return <Screen key={shown.key} {...props} />
  }
}
