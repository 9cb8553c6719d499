import { action } from '@/core/actions'
import { events, fireEvent } from '@/core/analytics'
import { show } from '@/core/dialog'
import { isRejection, type Failure } from '@/core/failure'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { addActionToQueue } from '@/store/shared/queueActions'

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

const getDay = (state: RootState, { planId, planPlaylistId }: OfDay) =>
  findDay(getUserPlan(state, planId), planPlaylistId)

/** Stopping a plan deletes its queued completions, but one that was being sent may be retried. */
const isStopped = (state: RootState, planId: string) =>
  getUserPlan(state, planId)?.startDate === null

/**
 * `service` shows no dialog for completions, since all other failures are retried. Nor is there one
 * for what another device has deleted, which can still be heard.
 */
function reportRejection(_: unknown, error: Failure) {
  if (!isRejection(error) || error.code === 404) return
  show({ supportingText: translateText('anUnknownErrorOccurredPlease') })
}

/** Only the offline queue calls this. It keeps a completion until the service has accepted it. */
export const completePlanItem = createThunk({
  async onStart({ planId, playlistItemId }: OfItem, { api, getState }) {
    if (!isStopped(getState(), planId)) await api.playlistCompleteItem(playlistItemId)
  },
  actions: [
    (item) => action('PLAN_COMPLETE_ITEM_START', item),
    (_, item) => action('PLAN_COMPLETE_ITEM_SUCCESS', item),
    (error, item) => action('PLAN_COMPLETE_ITEM_FAILED', { ...item, error }),
  ],
  onFail: reportRejection,
})

export const completePlanDay = createThunk({
  async onStart({ planId, dayId }: DayCompletion, { api, getState }) {
    if (!isStopped(getState(), planId)) await api.planCompleteDay(dayId)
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

type Finish = AppThunk<CompletedDay | undefined>

/** Completes the day and returns it, unless it still has something to hear. */
const finishDay =
  ({ planId, planPlaylistId }: OfDay): Finish =>
  (dispatch, getState) => {
    const day = getDay(getState(), { planId, planPlaylistId })
    // Items without audio don't count, since they could never be completed.
    const isHeard = day?.playlist.items.filter(hasItemAudio).every(({ completed }) => completed)
    if (!day || day.completed || !isHeard) return undefined

    const completion = { planId, planPlaylistId, dayId: day.id }
    const filterValue = getQueueKey(planId)
    dispatch(action('PLAN_COMPLETE_DAY_START', completion))
    dispatch(addActionToQueue({ action: 'completePlanDay', args: [completion], filterValue }))

    const plan = getUserPlan(getState(), planId)
    if (!plan) return undefined
    const isPlanComplete = isPlanCompleted(plan)
    if (isPlanComplete) {
      fireEvent(events.PLAN_COMPLETION, { planId })
      dispatch(setPlanReminder({ planId, time: null }))
    }
    const number = plan.days.findIndex(({ id }) => id === day.id) + 1
    return { number, isPlanComplete, bonusLink: day.playlist.externalContent }
  }

/**
 * Completes an item that was heard to its end. If it was the day's last one, completes the day too
 * and returns it. Does not wait for the service.
 */
export const finishItem =
  (ids: OfItem): Finish =>
  (dispatch, getState) => {
    const item = getDay(getState(), ids)?.playlist.items.find(({ id }) => id === ids.playlistItemId)
    if (!item) return undefined
    if (!item.completed) {
      const filterValue = getQueueKey(ids.planId)
      dispatch(action('PLAN_COMPLETE_ITEM_START', ids))
      dispatch(addActionToQueue({ action: 'completePlanItem', args: [ids], filterValue }))
    }
    return dispatch(finishDay(ids))
  }

/** Completes the day if this passage has turned out to lack its recording, and was the last one left. */
export const passOverItem =
  (ids: OfItem): Finish =>
  (dispatch, getState) => {
    const items = getDay(getState(), ids)?.playlist.items ?? []
    const isMissing = items.some((item) => item.id === ids.playlistItemId && item.lacksRecording)
    // If nothing can be heard at all, the day is completed when its reader closes.
    const isBegun = items.some(({ completed }) => completed)
    return isMissing && isBegun ? dispatch(finishDay(ids)) : undefined
  }

/** Completes a day without audio, if the reader could show its texts. */
export const finishReadDay =
  (ids: OfDay): Finish =>
  (dispatch, getState) => {
    const items = getDay(getState(), ids)?.playlist.items ?? []
    const wasRead = items.every((item) => !hasItemAudio(item) && item.verseText !== undefined)
    const isStarted = getUserPlan(getState(), ids.planId)?.startDate
    return items.length > 0 && wasRead && isStarted ? dispatch(finishDay(ids)) : undefined
  }
