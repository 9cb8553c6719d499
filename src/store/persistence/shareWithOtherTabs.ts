import { action } from '@/core/actions'
import { shareActiveTab } from '@/platform/activeTab/activeTab'
import { reload } from '@/platform/restart/reload'
import type { AppStore } from '@/store/shared/storeHooks'

import type { createPersistor } from './createPersistor'

const whenReplayEnds = (store: AppStore) =>
  new Promise<void>((resolve) => {
    const unsubscribe = store.subscribe(check)
    function check() {
      if (store.getState().queue.state.loading) return
      unsubscribe()
      resolve()
    }
    check()
  })

/** The active tab first finishes the call that it is sending, which can take long. */
const PATIENCE = 1000

/**
 * Restores the state whenever this tab becomes active. A new tab that has to wait for that shows
 * the stored state meanwhile. Calls `onRestored` each time.
 */
export function shareWithOtherTabs(
  store: AppStore,
  persistor: ReturnType<typeof createPersistor>,
  onRestored: () => void,
) {
  const setActive = (isActiveTab: boolean) =>
    store.dispatch(action('SET_ACTIVE_TAB', { isActiveTab }))

  let reading: Promise<void> | undefined
  async function readWhileInactive() {
    await persistor.restore(store)
    persistor.pause(store, claim)
    onRestored()
  }
  const timer = setTimeout(() => {
    reading = readWhileInactive()
  }, PATIENCE)

  setActive(false)
  const claim = shareActiveTab({
    async onActivate() {
      clearTimeout(timer)
      await reading
      // Another user has signed in, or this one has signed out.
      if (!(await persistor.restore(store))) return reload()
      setActive(true)
      onRestored()
    },
    async onDeactivate(isReplaced) {
      setActive(false)
      if (isReplaced) return persistor.pause(store, claim)
      // Otherwise the next tab would send the running call again.
      await whenReplayEnds(store)
      const saved = persistor.flush()
      persistor.pause(store, claim)
      await saved
    },
  })
}
