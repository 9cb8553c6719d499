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

/**
 * Restores the state at each of this tab's turns. Resolves after the first; calls `onReturn` after
 * the others.
 */
export const shareWithOtherTabs = (
  store: AppStore,
  persistor: ReturnType<typeof createPersistor>,
  onReturn: () => void,
) =>
  new Promise<void>((resolve) => {
    const setStandby = (isStandby: boolean) => store.dispatch(action('SET_STANDBY', { isStandby }))
    let isFirstTurn = true
    setStandby(true)
    takeTurns({
      async onGain() {
        // The open screens belong to a session that has ended.
        if (!(await persistor.restore(store))) return reload()
        setStandby(false)
        if (isFirstTurn) resolve()
        else onReturn()
        isFirstTurn = false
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
  })
