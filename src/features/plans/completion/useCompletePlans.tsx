/*
 * Watches the plan audio for as long as the calling component is mounted, and opens a dialog for
 * each day that gets completed.
 */
import { useEffect } from 'react'

import { GlobalDialogTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { navigationRef } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { useAppStore } from '@/store/shared/storeHooks'

import { PlanDetailDialogChildren } from './PlanDetailDialogChildren'
import { watchPlanAudio } from './watchPlanAudio'

function closeReader() {
  // Goes back from the reader alone, so any other current screen stays open.
  if (navigationRef.getCurrentRoute()?.name === Routes.PLAN_PLAYLIST_READER) navigationRef.goBack()
}

/** Completes what the user hears of a plan, and congratulates them after each day. */
export function useCompletePlans() {
  const store = useAppStore()
  // watchPlanAudio returns the function that ends its subscriptions, which React calls on unmount
  // or when the store changes.
  useEffect(
    () =>
      watchPlanAudio(store, (day) =>
        show({
          type: GlobalDialogTypes.LIGHT,
          noActions: true,
          children: <PlanDetailDialogChildren {...day} onOkPress={closeReader} />,
        }),
      ),
    [store],
  )
}
