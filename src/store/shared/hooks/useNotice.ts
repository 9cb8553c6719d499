import { useState } from 'react'

import { translateText } from '@/i18n/translate'

import { getHasConnection } from '../selectors'
import { useAppStore } from '../storeHooks'

/** Short notices at the bottom of a screen, which renders `<Snackbar {...snackbar} />`. */
export function useNotice() {
  const store = useAppStore()
  const [notice, setNotice] = useState<'cacheCleared' | 'noNetworkConnection'>()

  /** Wraps a callback so that offline it is not called, and the snackbar says why. */
  const guard =
    <Args extends unknown[]>(callback: (...args: Args) => unknown) =>
    (...args: Args) => {
      if (getHasConnection(store.getState())) callback(...args)
      else setNotice('noNetworkConnection')
    }

  const snackbar = {
    visible: notice !== undefined,
    setIsVisible: () => setNotice(undefined),
    labelText: notice ? translateText(notice) : '',
  }
  return { guard, snackbar, showNotice: setNotice }
}
