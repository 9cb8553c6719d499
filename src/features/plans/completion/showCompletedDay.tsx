import { show } from '@/core/dialog'
import { navigationRef } from '@/core/navigationRef'
import { Routes } from '@/core/routes'

import type { CompletedDay } from './completionActions'
import { PlanDetailDialogChildren } from './PlanDetailDialogChildren'

function closeReader() {
  if (navigationRef.getCurrentRoute()?.name === Routes.PLAN_PLAYLIST_READER) navigationRef.goBack()
}

export const showCompletedDay = (day: CompletedDay) =>
  show({
    noActions: true,
    children: <PlanDetailDialogChildren {...day} onOkPress={closeReader} />,
  })
