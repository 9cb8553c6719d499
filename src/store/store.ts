import { log } from '@/core/utils/log'
import { appState } from '@/platform/appState/appState'

import { configureAppStore } from './configureAppStore'
import { createPersistor } from './persistence/createPersistor'
import { shareWithOtherTabs } from './persistence/shareWithOtherTabs'
import { applyLanguage } from './shared/settingsActions'

/** A storage that has not responded by then may never do so. */
const RESTORE_TIMEOUT = 60_000

/**
 * The app's one store. `ready` resolves when the first screen may render: the stored state and the
 * token are restored and the interface language is loaded. It never rejects.
 */
export function createAppStore() {
  const persistor = createPersistor()
  const { middleware, flush } = persistor
  const store = configureAppStore({ middleware: [middleware] })
  const showLanguage = () =>
    store.dispatch(applyLanguage()).catch((error: unknown) => log('Language not applied', error))

  const ready = new Promise<void>((resolve) => {
    const showApp = () => void showLanguage().then(resolve)
    const timer = setTimeout(() => {
      // What is stored stays as it is, and takes over once it can be read.
      persistor.pause(store)
      showApp()
    }, RESTORE_TIMEOUT)
    shareWithOtherTabs(store, persistor, () => {
      clearTimeout(timer)
      showApp()
    })
  })

  appState.subscribe((status) => {
    if (status !== 'active') void flush()
  })

  return { store, persistor: { flush }, ready }
}
