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
  const setActive = (isActiveTab: boolean, isLent = false) =>
    store.dispatch(action('SET_ACTIVE_TAB', { isActiveTab, isLent }))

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
    async onActivate(isAsked) {
      clearTimeout(timer)
      await reading
      // Another user has signed in, or this one has signed out.
      if (!(await persistor.restore(store))) return reload()
      // If this tab has only borrowed the role, the one in use sends what this one has queued.
      if (!isAsked()) setActive(true)
      onRestored()
    },
    async onDeactivate(reason) {
      const isLent = reason === 'lent'
      setActive(isLent, isLent)
      if (reason === 'replaced') return persistor.pause(store, claim)
      // Otherwise the next tab would send the running call again.
      await whenReplayEnds(store)
      const saved = persistor.flush()
      persistor.pause(store, claim)
      await saved
    },
  })
}
