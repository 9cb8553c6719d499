import { AudioSourceTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import type { RootState } from '@/store/rootState'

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

/** Whether this device may have newer progress than a response. */
export const hasNewProgress = (state: RootState, planId: string) =>
  getPlayingPlanId(state) === planId ||
  state.queue.actions.some(({ filterValue }) => filterValue === getQueueKey(planId))
