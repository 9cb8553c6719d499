import { useEffect } from 'react'

import { DataRetrievalTypes } from '@/core/appTypes'
import { loadCode } from '@/core/utils/loadCode'
import { appState } from '@/platform/appState/appState'
import { getCanReachAppService, getUserId } from '@/store/shared/selectors'
import { useAppStore, useAppSelector } from '@/store/shared/storeHooks'

/**
 * Reloads the user's plans at each start and return to the app if one of them reminds: another
 * device may have finished or stopped it, and its reminder then ends.
 */
export function useRemindedPlans() {
  const { dispatch, getState } = useAppStore()
  const canLoad = useAppSelector(
    (state) => getCanReachAppService(state) && getUserId(state) !== undefined,
  )

  useEffect(() => {
    if (!canLoad) return
    let giveUp = () => {}
    function load() {
      giveUp()
      if (Object.keys(getState().plans.reminders).length === 0) return
      giveUp = loadCode(
        () => import('@/features/plans/planActions'),
        ({ getPlans }) =>
          void dispatch(getPlans({ type: 'USER', retrievalType: DataRetrievalTypes.INITIAL_PAGE })),
      )
    }
    load()
    const unsubscribe = appState.subscribe((status) => status === 'active' && load())
    return () => {
      unsubscribe()
      giveUp()
    }
  }, [dispatch, getState, canLoad])
}
