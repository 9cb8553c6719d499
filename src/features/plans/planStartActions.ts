import { action } from '@/core/actions'
import { ignoreMissing } from '@/core/failure'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { playerReset } from '@/features/player/playerActions'
import { inSession } from '@/services/requests'
import { addActionToQueue, executeQueue, mustQueue } from '@/store/shared/queueActions'
import { getApiToken } from '@/store/shared/selectors'

import { DEFAULT_REMINDER, getReminderTime } from './planDates'
import { getPlayingPlanId, getQueueKey, getUserPlan } from './planSelectors'
import { setPlanReminder, startPlanReminder } from './reminders/reminderActions'
import type { OfPlan } from './tables/planTable'

/** The date is written "yyyy-MM-dd". */
type PlanStart = OfPlan & { startDate: string }

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    startPlan: PlanStart
  }
}

/** Starts the plan, or moves its start date and keeps the progress. */
export const startPlan = createThunk<PlanStart, string>(({ planId }, { getState }) => {
  const oldStartDate = getUserPlan(getState(), planId)?.startDate
  return {
    async onStart(start, { api, dispatch }) {
      const filterValue = getQueueKey(planId)
      if (!mustQueue(getState(), filterValue)) {
        return (await api.planStart(start)).startDate ?? start.startDate
      }
      dispatch(addActionToQueue({ action: 'startPlan', args: [start], filterValue }))
      return start.startDate
    },
    actions: [
      () => action('PLAN_START_START', { planId }),
      (startDate) => action('PLAN_START_SUCCESS', { planId, startDate }),
      (error) => action('PLAN_START_FAILED', { planId, error }),
    ],
    onSuccess(_, startDate, { dispatch }) {
      // The same date again, as when the offline queue sends a start. The reminder is set already,
      // and may have changed since.
      if (startDate === oldStartDate) return
      const { reminders, remindersCopy } = getState().plans
      const reminder = reminders[planId] ?? remindersCopy[planId]
      const time = getReminderTime(startDate, reminder ?? DEFAULT_REMINDER, 0)
      // Not awaited: the permission prompt must not hold up the first passage.
      if (!oldStartDate) void dispatch(startPlanReminder({ planId, time }))
      // Without one, the user has switched it off.
      else if (reminder) dispatch(setPlanReminder({ planId, time }))
    },
  }
})

export function stopPlaying(planId: string, { dispatch, getState }: ThunkContext) {
  if (getPlayingPlanId(getState()) === planId) dispatch(playerReset())
}

/** Sends what was heard before: if it arrived after the stop or reset, it would restore progress. */
async function endListening(planId: string, context: ThunkContext) {
  stopPlaying(planId, context)
  const { dispatch, getState } = context
  if (!mustQueue(getState(), getQueueKey(planId))) return
  await inSession(
    () => getApiToken(getState()),
    () => dispatch(executeQueue()),
  )
}

/** Sent later, these calls would restore the progress that was just cleared. */
const dropQueuedCalls = (planId: string) =>
  action('DROP_QUEUED_ACTIONS', { filterValue: getQueueKey(planId) })

export const resetPlan = createThunk({
  async onStart(start: PlanStart, context) {
    await endListening(start.planId, context)
    return context.api.planReset(start)
  },
  actions: [
    ({ planId }) => action('PLAN_RESET_START', { planId }),
    ({ plan }, { planId }) => action('PLAN_RESET_SUCCESS', { planId, plan }),
    (error, { planId }) => action('PLAN_RESET_FAILED', { planId, error }),
  ],
  onSuccess: ({ planId }, _, { dispatch }) => dispatch(dropQueuedCalls(planId)),
})

export const stopPlan = createThunk({
  async onStart(planId: string, context) {
    await endListening(planId, context)
    return context.api.planStop(planId).catch(ignoreMissing)
  },
  actions: [
    (planId) => action('PLAN_STOP_START', { planId }),
    (_, planId) => action('PLAN_STOP_SUCCESS', { planId }),
    (error, planId) => action('PLAN_STOP_FAILED', { planId, error }),
  ],
  onSuccess: (planId, _, { dispatch }) => dispatch(dropQueuedCalls(planId)),
})
