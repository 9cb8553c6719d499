import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'

import { whenAppShows } from '@/core/navigationRef'
import type { ScreenNavigation } from '@/core/screenProps'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * An expired token closes every editor. `reopen` opens this one again with what was typed, once the same
 * user has signed in.
 */
export function useReopenAfterSignIn(isUnsaved: boolean, reopen: () => void) {
  const { getState } = useAppStore()
  const navigation = useNavigation<ScreenNavigation>()
  const [userId] = useState(() => getUserId(getState()))

  const onClose = useEffectEvent(() => {
    if (!isUnsaved || getUserId(getState()) === userId) return
    whenAppShows(() => {
      if (getUserId(getState()) === userId) reopen()
    })
  })
  useEffect(() => navigation.addListener('beforeRemove', () => onClose()), [navigation])
}
