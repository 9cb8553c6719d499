import { log } from '@/core/utils/log'
import { withTimeout } from '@/core/utils/withTimeout'
import { appState } from '@/platform/appState/appState'

import { configureAppStore } from './configureAppStore'
import { createPersistor } from './persistence/createPersistor'
import { shareWithOtherTabs } from './persistence/shareWithOtherTabs'
import { applyLanguage } from './shared/settingsActions'

const RESTORE_TIMEOUT = 2000

/**
 * The app's one store. `ready` resolves when the first screen may render: the stored state and the
 * token are restored and the interface language is loaded. It never rejects.
 */
export function createAppStore() {
  const persistor = createPersistor()
  const { middleware, flush } = persistor
  const store = configureAppStore({ middleware: [middleware], whenRestored: () => restored })
  const showLanguage = () =>
    store.dispatch(applyLanguage()).catch((error: unknown) => log('Language not applied', error))
  // Another tab may have chosen another language meanwhile.
  const restored: Promise<void> = shareWithOtherTabs(store, persistor, () => void showLanguage())

  const ready = withTimeout(restored, RESTORE_TIMEOUT).then(showLanguage, async () => {
    await showLanguage()
    void restored.then(showLanguage)
  })

  appState.subscribe((status) => {
    if (status !== 'active') void flush()
  })

  return { store, persistor: { flush }, ready }
}
