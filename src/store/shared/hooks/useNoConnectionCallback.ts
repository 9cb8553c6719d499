import { useCallback } from 'react'

import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

import { useHasConnection } from './useHasConnection'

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
  const { isConnected } = useHasConnection()
  return useCallback(
    (...args: Args) => {
      if (isConnected) return callback(...args)
      setTimeout(showNoConnectionDialog, DIALOG_DELAY)
      return undefined
    },
    [callback, isConnected],
  )
}
