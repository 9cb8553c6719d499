import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { whenAppShows } from '@/core/navigationRef'
import type { ScreenNavigation } from '@/core/screenProps'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * An expired token closes every editor. `reopen` opens this one again with what was typed, once the same
 * user has signed in. Once it is saved, close it with the returned function.
 */
export function useReopenAfterSignIn(isUnsaved: boolean, reopen: () => void) {
  const { getState } = useAppStore()
  const navigation = useNavigation<ScreenNavigation>()
  const [userId] = useState(() => getUserId(getState()))
  const isSaved = useRef(false)

  const onClose = useEffectEvent(() => {
    if (!isUnsaved || getUserId(getState()) === userId) return
    whenAppShows(() => {
      if (!isSaved.current && getUserId(getState()) === userId) reopen()
    })
  })
  useEffect(() => navigation.addListener('beforeRemove', () => onClose()), [navigation])

  /** Runs `leave` immediately or, if a link has opened another screen meanwhile, once the user is back. */
  return function closeSaved(leave: () => void) {
    isSaved.current = true
    if (navigation.isFocused()) return leave()
    const unsubscribe = navigation.addListener('focus', () => {
      unsubscribe()
      leave()
    })
  }
}
