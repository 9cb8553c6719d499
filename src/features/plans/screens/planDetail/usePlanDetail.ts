import { useCallback, useEffect, useMemo, useState } from 'react'

import { NotificationDataTags } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { push } from '@/platform/push/push'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getReminderTime } from '../../planDates'
import { loadMoreDays } from '../../planDayActions'
import { useLoadPlanDay } from '../../planHooks'
import { hasItems, isOpenDay, isPlanCompleted, isPlanStarted } from '../../planProgress'
import { setPlanReminder } from '../../reminders/reminderActions'

/** How many days are loaded on each side of the selected one. */
const NEIGHBOURS = 2

export type PlanStatus = ReturnType<typeof getPlanStatus>

function getPlanStatus(plan: Plan) {
  return {
    isStarted: isPlanStarted(plan),
    isCompleted: isPlanCompleted(plan),
    isEmpty: !plan.days.some(hasItems),
    /** The first day that has items and is not completed; -1 when there is none. */
    openDayIndex: plan.days.findIndex(isOpenDay),
  }
}

/** The selection follows the first open day, until the user chooses another. */
function useSelectedDay(plan: Plan, openDayIndex: number) {
  const [selection, setSelection] = useState({ openDayIndex, index: openDayIndex })
  if (selection.openDayIndex !== openDayIndex) setSelection({ openDayIndex, index: openDayIndex })
  const index = Math.max(0, Math.min(selection.index, plan.days.length - 1))
  const select = useCallback(
    (chosen: number) => setSelection((now) => ({ ...now, index: chosen })),
    [],
  )
  return [index, select] as const
}

/** Keeps the reminder on the first open day, and removes it when there is none. */
function useReminderUpkeep({ id: planId, startDate, state }: Plan, openDayIndex: number) {
  const dispatch = useAppDispatch()
  const reminder = useAppSelector(({ plans }) => plans.reminders[planId])
  const isReloading = state.loading

  useEffect(() => {
    if (!reminder || !startDate || isReloading) return
    const time = openDayIndex < 0 ? null : getReminderTime(startDate, reminder, openDayIndex)
    if (time !== reminder) dispatch(setPlanReminder({ planId, time }))
  }, [dispatch, planId, startDate, isReloading, reminder, openDayIndex])
}

/** The status and the selected day of a loaded plan, whose neighbouring days it loads. */
export function usePlanDetail(plan: Plan) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const status = useMemo(() => getPlanStatus(plan), [plan])
  const [selectedIndex, selectDay] = useSelectedDay(plan, status.openDayIndex)
  const { id: planId, featured, state } = plan

  const day = plan.days[selectedIndex]
  useLoadPlanDay(planId, day?.playlistId)
  useEffect(() => {
    const first = Math.max(selectedIndex - NEIGHBOURS, 0)
    dispatch(loadMoreDays({ planId, first, count: 2 * NEIGHBOURS + 1 }))
  }, [dispatch, planId, selectedIndex, state.loading, isConnected])

  useReminderUpkeep(plan, status.openDayIndex)
  useEffect(() => {
    if (featured && status.isCompleted) void push.setTag(NotificationDataTags.FEATURED_PLAN, null)
  }, [featured, status.isCompleted])

  return { status, day, selectedIndex, selectDay }
}
