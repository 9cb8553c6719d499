import { AudioSourceTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import type { RootState } from '@/store/rootState'

import { countCompletedItems } from './planProgress'

export const getUserPlan = ({ plans }: RootState, planId: string | null | undefined) =>
  plans.USER.plans.find(({ id }) => id === planId)

export const findDay = (plan: Plan | undefined, playlistId: string | null | undefined) =>
  plan?.days.find((day) => day.playlistId === playlistId)

/** For lists: the store also has other people's plans that the user has only opened. */
export const isOwnOrStarted = (plan: Plan, userId: number | undefined) =>
  (userId !== undefined && plan.user?.id === userId) || Boolean(plan.startDate)

/** False for a plan that is known only from a list, and so has no days yet. */
export const isPlanLoaded = (plan: Plan) => plan.state.cacheUntil > 0

export const getPlayingPlanId = ({ player, plans }: RootState) =>
  player.mode === AudioSourceTypes.PLAN ? plans.currentPlanId : null

/** The playlist id of the plan day that is in the player. */
export const getPlayingDayId = ({ player, plans }: RootState) =>
  player.mode === AudioSourceTypes.PLAN ? plans.currentPlanPlaylistId : null

/** A plan's `filterValue` in the offline queue. The bare id could be that of a note. */
export const getQueueKey = (planId: string) => `plan-${planId}`

const isQueued = ({ queue }: RootState, planId: string, name?: string) =>
  queue.actions.some(
    ({ action, filterValue }) =>
      filterValue === getQueueKey(planId) && (name === undefined || action === name),
  )

// A response may lack what this device has written. `before` and `after` are the states when the
// request started and ended.

/** Whether the response may lack a start or a stop. */
export const hasNewStart = (before: RootState, after: RootState, planId: string) =>
  getUserPlan(before, planId)?.startDate !== getUserPlan(after, planId)?.startDate ||
  isQueued(before, planId, 'startPlan') ||
  isQueued(after, planId, 'startPlan')

const countProgress = (state: RootState, planId: string) =>
  countCompletedItems(getUserPlan(state, planId)?.days)

/** Whether the response may lack completions. */
export const hasNewProgress = (before: RootState, after: RootState, planId: string) =>
  isQueued(before, planId) ||
  isQueued(after, planId) ||
  countProgress(before, planId) !== countProgress(after, planId)

/** Whether the response may lack a stop or reset. */
export const hasLostProgress = (before: RootState, after: RootState, planId: string) =>
  countProgress(after, planId) < countProgress(before, planId)
