import { action } from '@/core/actions'
import { DataRetrievalTypes, SortByTypes, SortDirectionTypes } from '@/core/appTypes'
import { ignoreMissing, SIGNED_OUT, type Failure } from '@/core/failure'
import { isOpen } from '@/core/openRecords'
import type { WirePlan } from '@/core/records/plan'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { createOnce } from '@/core/utils/createOnce'
import { getAllPages } from '@/core/utils/getAllPages'
import { inTurn } from '@/core/utils/inTurn'
import { reconcileOrder } from '@/core/utils/reconcileOrder'
import { delay } from '@/core/utils/delay'
import type { Api } from '@/services/api'
import type { RootState } from '@/store/rootState'
import { makeWasDeleted } from '@/store/shared/makeWasDeleted'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import { getUserId } from '@/store/shared/selectors'

import { keepLocalEdits } from './keepLocalEdits'
import {
  getPlayingPlanId,
  getQueueKey,
  getUserPlan,
  hasLostProgress,
  hasNewProgress,
  hasNewStart,
} from './planSelectors'
import type { PlanListType } from './plansSlice'
import { stopPlaying } from './planStartActions'
import type { OfPlan } from './tables/planTable'

const LONG_PLAN = 200

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    deletePlan: string[]
    updatePlan: PlanChanges
  }
}

/** Whether a reload keeps a plan that the service does not list. */
const isInUse = (before: RootState, after: RootState, id: string) =>
  isOpen('plan', id) ||
  getPlayingPlanId(after) === id ||
  hasNewStart(before, after, id) ||
  hasNewProgress(before, after, id)

const wasDeleted = makeWasDeleted(getUserPlan, getQueueKey)

const isBeingDeleted = (id: string, before: RootState, after: RootState) =>
  getUserPlan(before, id)?.state.deleting || wasDeleted(id, before, after)

/** The received plan with this device's edits, start date and progress, where those are newer. */
function keepLocalChanges(listed: WirePlan, before: RootState, after: RootState): WirePlan {
  const received = keepLocalEdits(listed, before, after)
  const id = String(received.id)
  const stored = getUserPlan(after, id)
  if (!stored) return received
  const { startDate, percentageCompleted } = stored
  if (hasNewStart(before, after, id)) return { ...received, startDate, percentageCompleted }
  if (!received.startDate || !hasNewProgress(before, after, id)) return received
  return {
    ...received,
    percentageCompleted: Math.max(percentageCompleted, received.percentageCompleted ?? 0),
  }
}

const getUserPages = (api: Api) => {
  const order = { sortBy: SortByTypes.NAME, sortDir: SortDirectionTypes.ASC }
  return getAllPages((page) => api.plansGet({ page, featured: false, ...order }))
}

/** The user's list is always loaded completely, because the device sorts it into sections. */
export const getPlans = createThunk({
  async onStart(
    { type, retrievalType }: { type: PlanListType; retrievalType: DataRetrievalTypes },
    { api, getState },
  ) {
    const before = getState()
    if (type === 'FEATURED') {
      const isNext = retrievalType === DataRetrievalTypes.NEXT_PAGE
      const page = isNext ? before.plans.FEATURED.state.meta.currentPage + 1 : 1
      const iso = before.settings.displayLanguageLocale
      const order = { sortBy: SortByTypes.CREATED_AT, sortDir: SortDirectionTypes.DESC }
      const { data, ...meta } = await api.plansGet({ page, featured: true, ...order, iso })
      return { plans: data, meta, keptIds: [] }
    }

    const { data, ...meta } = await getUserPages(api)
    const after = getState()
    return {
      plans: data
        .filter(({ id }) => !wasDeleted(String(id), before, after))
        .map((plan) => keepLocalChanges(plan, before, after)),
      meta,
      keptIds: after.plans.USER.plans
        .map(({ id }) => id)
        .filter((id) => isInUse(before, after, id)),
    }
  },
  actions: [
    (request) => action('PLANS_START', request),
    (page, request) => action('PLANS_SUCCESS', { ...request, ...page }),
    (error, request) => action('PLANS_FAILED', { ...request, error }),
  ],
})

async function loadPlan(planId: string, { api, getState }: ThunkContext) {
  const before = getState()
  const received = await api.planGet(planId)
  return keepLocalEdits(received, before, getState())
}

/** Sends a request that returns the plan, and compares it with what this device changed meanwhile. */
async function requestPlan(
  planId: string,
  send: () => Promise<WirePlan>,
  { getState }: ThunkContext,
) {
  const before = getState()
  const received = await send()
  // Parsing a long plan has taken a whole frame, so storing and rendering it wait for the next.
  if ((received.days?.length ?? 0) > LONG_PLAN) await delay(0)
  const after = getState()
  // Without the user's token, the service has left out their progress.
  if (after.session.expiredUserId !== undefined) throw new Error(SIGNED_OUT)
  const startDate = getUserPlan(after, planId)?.startDate
  return {
    planId,
    plan: hasNewStart(before, after, planId) ? { ...received, startDate } : received,
    keepsProgress: hasNewProgress(before, after, planId),
  }
}

export const getPlan = createThunk({
  async onStart(planId: string, context) {
    const load = () => requestPlan(planId, () => loadPlan(planId, context), context)
    const before = context.getState()
    const response = await load()
    // It may still have the progress that a stop or reset has cleared meanwhile.
    return hasLostProgress(before, context.getState(), planId) ? load() : response
  },
  actions: [
    (planId) => action('PLAN_START', { planId }),
    (response) => action('PLAN_SUCCESS', response),
    (error, planId) => action('PLAN_FAILED', { planId, error }),
  ],
})

const creationActions = [
  () => action('PLAN_CREATE_START'),
  (plan: WirePlan) => action('PLAN_CREATE_SUCCESS', { plan }),
  (error: Failure) => action('PLAN_CREATE_FAILED', { error }),
] as const

export const createPlan = createThunk({
  onStart: (plan: { name: string; suggestedStartDate: string; days: number }, { api, getState }) =>
    createOnce({
      content: [getUserId(getState()), plan],
      knownIds: getState().plans.USER.plans.map(({ id }) => id),
      send: () => api.planCreate(plan),
      async find(isNew) {
        const before = getState()
        const { data } = await getUserPages(api)
        const stored = data.find(
          (other) =>
            isNew(other) &&
            !isBeingDeleted(String(other.id), before, getState()) &&
            other.name === plan.name &&
            other.totalDays === plan.days,
        )
        return stored && api.planGet(stored.id)
      },
    }),
  actions: [...creationActions],
})

/** Makes a draft copy of the plan in another Bible. */
export const translatePlan = createThunk({
  onStart: ({ planId, bibleId }: OfPlan & { bibleId: string }, { api }) =>
    api.planTranslate({ id: planId }, { bibleId, showDetails: true }),
  actions: [...creationActions],
})

export const savePlan = createThunk({
  onStart: (planId: string, { api }) => api.planSave(planId, { draft: false }),
  actions: [
    (planId) => action('PLAN_SAVE_START', { planId }),
    (_, planId) => action('PLAN_SAVE_SUCCESS', { planId }),
    (error, planId) => action('PLAN_SAVE_FAILED', { planId, error }),
  ],
})

interface PlanChanges extends OfPlan {
  name?: string
  suggestedStartDate?: string
  /** The ids of the loaded days that stay, in their new order. */
  days?: string[]
  deletedDays?: string[]
}

export const updatePlan = createThunk({
  async onStart({ planId, days, deletedDays, ...fields }: PlanChanges, context) {
    const { api, dispatch, getState } = context
    if (deletedDays && mustQueue(getState())) {
      const call = { args: [{ planId, deletedDays }], filterValue: `days-${planId}` } as const
      dispatch(addActionToQueue({ action: 'updatePlan', ...call }))
      return { planId }
    }
    async function send() {
      // An update may clear what it leaves out, and deletes the days that it does not name.
      const { name, suggestedStartDate, days: stored } = await api.planGet(planId)
      const order = reconcileOrder(stored, days, deletedDays)
      const plan = { id: planId, name, suggestedStartDate, ...fields, totalDays: order.length }
      return api.planUpdate(plan, order.join(','))
    }
    return requestPlan(planId, () => inTurn(`plans/${planId}/`, send), context)
  },
  actions: [
    ({ planId, days }) => action('PLAN_UPDATE_START', { planId, days }),
    (response) => action('PLAN_UPDATE_SUCCESS', response),
    (error, { planId }) => action('PLAN_UPDATE_FAILED', { planId, error }),
  ],
})

export const addPlanDays = createThunk({
  onStart({ planId }: OfPlan, { api, getState }) {
    const shownIds = getUserPlan(getState(), planId)?.days.map(({ id }) => id) ?? []
    return createOnce({
      content: planId,
      knownIds: shownIds,
      // An order that is sent meanwhile would lack the day, and so delete it.
      send: () => inTurn(`plans/${planId}/`, () => api.planAddDays({ planId, numDays: 1 })),
      async find(isNew) {
        const { days } = await inTurn(`plans/${planId}/`, () => api.planGet(planId))
        // A day that the user sees already is not the one that this press asks for.
        const added = days.filter((day) => isNew(day) && !shownIds.includes(String(day.id)))
        return added.length > 0 ? added : undefined
      },
    })
  },
  actions: [
    (params) => action('PLAN_ADD_DAYS_START', params),
    (days, params) => action('PLAN_ADD_DAYS_SUCCESS', { ...params, days }),
    (error, params) => action('PLAN_ADD_DAYS_FAILED', { ...params, error }),
  ],
})

async function deleteOne(planId: string, context: ThunkContext) {
  const filterValue = getQueueKey(planId)
  if (mustQueue(context.getState(), filterValue)) {
    const filterActions = ['startPlan', 'completePlanItem', 'completePlanDay'] as const
    context.dispatch(
      addActionToQueue({ action: 'deletePlan', args: [[planId]], filterValue, filterActions }),
    )
  } else {
    await context.api.planDelete(planId).catch(ignoreMissing)
  }
  stopPlaying(planId, context)
}

export const deletePlan = createThunk({
  onStart: (planIds: string[], context) => Promise.all(planIds.map((id) => deleteOne(id, context))),
  actions: [
    (planIds) => action('PLAN_DELETE_START', { planIds }),
    (_, planIds) => action('PLAN_DELETE_SUCCESS', { planIds }),
    (error, planIds) => action('PLAN_DELETE_FAILED', { planIds, error }),
  ],
})
