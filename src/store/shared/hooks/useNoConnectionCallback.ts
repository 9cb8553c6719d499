import { useCallback } from 'react'

import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

import { getHasConnection } from '../selectors'
import { useAppStore } from '../storeHooks'

/** Lets the menu from which the action was chosen close first. */
const DIALOG_DELAY = 500

export const showNoConnectionDialog = () =>
  show({
    title: translateText('noNetworkConnection'),
    supportingText: translateText('connectToANetworkTo'),
  })

/** Wraps the callback: offline it is not called, and a dialog explains why. */
export function useNoConnectionCallback<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
) {
  const store = useAppStore()
  return useCallback(
    (...args: Args) => {
      if (getHasConnection(store.getState())) return callback(...args)
      setTimeout(showNoConnectionDialog, DIALOG_DELAY)
      return undefined
    },
    [callback, store],
  )
}
