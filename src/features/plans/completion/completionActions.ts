import { action } from '@/core/actions'
import { events, fireEvent } from '@/core/analytics'
import { show } from '@/core/dialog'
import { isRejection, type Failure } from '@/core/failure'
import { createThunk, type AppThunk, type Outcome } from '@/core/thunkUtils'
import { hasItemAudio } from '@/features/player/playlist/playlistTracks'
import { translateText } from '@/i18n/translate'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'

import { isPlanCompleted } from '../planProgress'
import { findDay, getQueueKey, getUserPlan } from '../planSelectors'
import { setPlanReminder } from '../reminders/reminderActions'
import type { OfDay, OfItem } from '../tables/planDayTable'

type DayCompletion = OfDay & { dayId: string }

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    completePlanItem: OfItem
    completePlanDay: DayCompletion
  }
}

const queueItem = (item: OfItem) =>
  addActionToQueue({
    action: 'completePlanItem',
    args: [item],
    filterValue: getQueueKey(item.planId),
  })

const queueDay = (day: DayCompletion) =>
  addActionToQueue({ action: 'completePlanDay', args: [day], filterValue: getQueueKey(day.planId) })

/** `service` shows no dialog for a completion, since any other failure is sent again later. */
function reportRejection(_: unknown, error: Failure) {
  if (isRejection(error)) show({ supportingText: translateText('anUnknownErrorOccurredPlease') })
}

export const completePlanItem = createThunk({
  async onStart(item: OfItem, { api, dispatch, getState }) {
    if (mustQueue(getState(), getQueueKey(item.planId))) dispatch(queueItem(item))
    else await api.playlistCompleteItem(item.playlistItemId)
  },
  actions: [
    (item) => action('PLAN_COMPLETE_ITEM_START', item),
    (_, item) => action('PLAN_COMPLETE_ITEM_SUCCESS', item),
    (error, item) => action('PLAN_COMPLETE_ITEM_FAILED', { ...item, error }),
  ],
  onFail: reportRejection,
})

export const completePlanDay = createThunk({
  async onStart(day: DayCompletion, { api, dispatch, getState }) {
    if (mustQueue(getState(), getQueueKey(day.planId))) dispatch(queueDay(day))
    else await api.planCompleteDay(day.dayId)
  },
  actions: [
    (day) => action('PLAN_COMPLETE_DAY_START', day),
    (_, day) => action('PLAN_COMPLETE_DAY_SUCCESS', day),
    (error, day) => action('PLAN_COMPLETE_DAY_FAILED', { ...day, error }),
  ],
  onFail: reportRejection,
})

export interface CompletedDay {
  /** Counted from 1. */
  number: number
  isPlanComplete: boolean
  bonusLink?: string | null
}

/**
 * Completes an item that was heard to its end, and its day if it was the last one; that day is
 * returned. It waits for no response, and reports nothing that is completed already.
 */
export const finishItem =
  (ids: OfItem): AppThunk<CompletedDay | undefined> =>
  (dispatch, getState) => {
    const { planId, planPlaylistId, playlistItemId } = ids
    const readDay = () => findDay(getUserPlan(getState(), planId), planPlaylistId)

    // Here rather than in the operations, whose failure in a replay must not queue them again.
    async function queueIfUnsent(sending: Promise<Outcome>, call: ReturnType<typeof queueItem>) {
      const outcome = await sending
      const isStillStarted = getUserPlan(getState(), planId)?.startDate
      if (!outcome.ok && !isRejection(outcome.error) && isStillStarted) dispatch(call)
    }

    const item = readDay()?.playlist.items.find(({ id }) => id === playlistItemId)
    if (!item) return undefined
    if (!item.completed) void queueIfUnsent(dispatch(completePlanItem(ids)), queueItem(ids))

    const day = readDay()
    // A text-only item cannot be heard, and would keep its day open for ever.
    const isHeard = day?.playlist.items.filter(hasItemAudio).every(({ completed }) => completed)
    if (!day || day.completed || !isHeard) return undefined
    const completion = { planId, planPlaylistId, dayId: day.id }
    void queueIfUnsent(dispatch(completePlanDay(completion)), queueDay(completion))

    const plan = getUserPlan(getState(), planId)
    if (!plan) return undefined
    const isPlanComplete = isPlanCompleted(plan)
    if (isPlanComplete) fireEvent(events.PLAN_COMPLETION, { planId })
    if (plan.days.every(({ completed }) => completed)) {
      dispatch(setPlanReminder({ planId, time: null }))
    }
    const number = plan.days.findIndex(({ id }) => id === day.id) + 1
    return { number, isPlanComplete, bonusLink: day.playlist.externalContent }
  }
