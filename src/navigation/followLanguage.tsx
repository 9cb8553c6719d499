import { useNavigation } from '@react-navigation/native'
import { type ComponentType, useState, useSyncExternalStore } from 'react'

import { getLocale, subscribeToLocale } from '@/i18n/translate'

export const useLocale = () => useSyncExternalStore(subscribeToLocale, getLocale)

/**
 * Updates an open screen when the language changes. Screens in the background are mounted again,
 * which also updates their headers and memoised texts. The focused screen only re-renders, since it
 * may need its state to finish the change.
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
