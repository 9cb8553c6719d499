import { action } from '@/core/actions'
import { reload } from '@/platform/restart/reload'
import { takeTurns } from '@/platform/turn/turn'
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

/** Another tab keeps the turn until a slow service has responded to the call that it is sending. */
const PATIENCE = 1000

/**
 * Restores the state at each of this tab's turns and, if the first does not come soon, also before
 * that. Calls `onRestored` each time.
 */
export function shareWithOtherTabs(
  store: AppStore,
  persistor: ReturnType<typeof createPersistor>,
  onRestored: () => void,
) {
  const setStandby = (isStandby: boolean) => store.dispatch(action('SET_STANDBY', { isStandby }))

  let reading: Promise<void> | undefined
  async function readBeforeTurn() {
    await persistor.restore(store)
    persistor.pause(store)
    onRestored()
  }
  const timer = setTimeout(() => {
    reading = readBeforeTurn()
  }, PATIENCE)

  setStandby(true)
  takeTurns({
    async onGain() {
      clearTimeout(timer)
      await reading
      // The open screens belong to a session that has ended.
      if (!(await persistor.restore(store))) return reload()
      setStandby(false)
      onRestored()
    },
    async onYield(isLost) {
      setStandby(true)
      if (isLost) return persistor.pause(store)
      // The next tab would send a call again that is still in flight.
      await whenReplayEnds(store)
      const saved = persistor.flush()
      persistor.pause(store)
      await saved
    },
  })
}
