import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useNotice } from '@/store/shared/hooks/useNotice'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { resetCache } from '../../cacheActions'

/** What the Account screen's sections need to know of the connection. */
export interface Connection {
  isOffline: boolean
  /** Wraps the handler of a row that needs the network; offline, it shows a notice instead. */
  guard: (onPress: () => unknown) => () => unknown
}

export function useAccount() {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const { guard, snackbar, showNotice } = useNotice()
  const connection: Connection = { isOffline: !isConnected, guard }

  function onResetCachePressed() {
    show({
      title: translateText('clearCache'),
      cancelText: translateText('cancelClearCacheButton'),
      confirmText: translateText('clearCacheConfirmButton'),
      onConfirm() {
        showNotice('cacheCleared')
        void dispatch(resetCache())
      },
    })
  }

  return { connection, snackbar, onResetCachePressed }
}
