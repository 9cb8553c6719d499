import { current } from '@reduxjs/toolkit'

import { action } from '@/core/actions'
import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { finishLoad, setDeleting } from '@/core/loadState'
import type { Plan, WirePlan } from '@/core/records/plan'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { isPlanCompleted } from './planProgress'
import { initialPlanState, mergePlan } from './planRecords'
import { planDayTable } from './tables/planDayTable'
import { planListTable } from './tables/planListTable'
import { planTable } from './tables/planTable'

export interface PlanList {
  plans: Plan[]
  state: EditableListState
}

export type PlanListType = 'USER' | 'FEATURED'

/** Plan id → ISO 8601 date-time: the time of day of the reminder and the first day it fires. */
type PlanReminders = Record<string, string | null>

export interface PlansState {
  /** The user's own plans, and those of others that the user has opened or started. */
  USER: PlanList
  FEATURED: PlanList
  /** The plan whose day the player is playing, and that day's playlist. */
  currentPlanId: string | null
  currentPlanPlaylistId: string | null
  reminders: PlanReminders
  /** The reminders that were active when they or all notifications were switched off. */
  remindersCopy: PlanReminders
}

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_PLANS_RESET: undefined
    /** Also for a translated copy. */
    PLAN_CREATE_START: undefined
    PLAN_CREATE_SUCCESS: { plan: WirePlan }
    PLAN_CREATE_FAILED: { error: Failure }
    PLAN_DELETE_START: { planIds: string[] }
    PLAN_DELETE_SUCCESS: { planIds: string[] }
    PLAN_DELETE_FAILED: { planIds: string[]; error: Failure }
    PLAN_SET_REMINDER: { planId: string; time: string | null }
    TOGGLE_PLAN_REMINDERS: boolean
  }
}

export const resetFeaturedPlans = () => action('FEATURED_PLANS_RESET')

const emptyPlanList = (): PlanList => ({ plans: [], state: initialEditableListState() })

export const initialState: PlansState = {
  USER: emptyPlanList(),
  FEATURED: emptyPlanList(),
  currentPlanId: null,
  currentPlanPlaylistId: null,
  reminders: {},
  remindersCopy: {},
}

/** Keeps only the reminders, and those fields of their plans that they need to fire. */
export function keepReminders({ USER, reminders, remindersCopy }: PlansState): PlansState {
  const all = { ...remindersCopy, ...reminders }
  const plans = USER.plans
    .filter(({ id }) => all[id])
    .map(({ id, name, user, startDate }) => ({ ...initialPlanState(id), name, user, startDate }))
  return { ...initialState, USER: { ...initialState.USER, plans }, reminders, remindersCopy }
}

function clearReminder(plans: PlansState, planId: string) {
  delete plans.reminders[planId]
  delete plans.remindersCopy[planId]
}

function endPlan(plans: PlansState, planId: string) {
  clearReminder(plans, planId)
  if (plans.currentPlanId !== planId) return
  plans.currentPlanId = null
  plans.currentPlanPlaylistId = null
}

const sliceTable = createReducer<PlansState>({
  PLAN_START({ USER }, { planId }) {
    if (!USER.plans.some(({ id }) => id === planId)) USER.plans.unshift(initialPlanState(planId))
  },
  // A deleted plan keeps only its error, which the open screen shows.
  PLAN_FAILED(plans, { planId, error }) {
    if (error.code !== 404) return
    const { USER } = plans
    USER.plans = USER.plans.map((plan) => (plan.id === planId ? initialPlanState(planId) : plan))
    clearReminder(plans, planId)
  },
  PLAN_CREATE_SUCCESS({ USER }, response) {
    const plan = mergePlan(response.plan)
    if (response.plan.days) finishLoad(plan.state)
    USER.plans = [plan, ...USER.plans.filter(({ id }) => id !== plan.id)]
  },
  PLAN_DELETE_START: ({ USER }, { planIds }) => setDeleting(USER.plans, planIds, true),
  PLAN_DELETE_FAILED: ({ USER }, { planIds }) => setDeleting(USER.plans, planIds, false),
  PLAN_DELETE_SUCCESS(plans, { planIds }) {
    plans.USER.plans = plans.USER.plans.filter(({ id }) => !planIds.includes(id))
    for (const planId of planIds) endPlan(plans, planId)
  },
  PLAN_STOP_SUCCESS: (plans, { planId }) => endPlan(plans, planId),
  FEATURED_PLANS_RESET(plans) {
    plans.FEATURED = emptyPlanList()
  },
  PLAYER_PLAYLIST_SUCCESS(plans, { planId = null, planPlaylistId = null }) {
    plans.currentPlanId = planId
    plans.currentPlanPlaylistId = planPlaylistId
  },
  PLAN_SET_REMINDER(plans, { planId, time }) {
    if (!time) return clearReminder(plans, planId)
    const { reminders, remindersCopy } = plans
    const holder = remindersCopy[planId] ? remindersCopy : reminders
    holder[planId] = time
  },
  TOGGLE_PLAN_REMINDERS(plans, isOn) {
    const all = { ...plans.remindersCopy, ...plans.reminders }
    plans.reminders = isOn ? all : {}
    plans.remindersCopy = isOn ? {} : all
  },
})

/** Another device may have finished, stopped or deleted plans that remind here. */
function endReminders(plans: PlansState) {
  const isUnderWay = (plan: Plan) =>
    plan.startDate && plan.percentageCompleted < 100 && !isPlanCompleted(plan)
  const underWay = current(plans)
    .USER.plans.filter(isUnderWay)
    .map(({ id }) => id)
  for (const planId of Object.keys({ ...plans.reminders, ...plans.remindersCopy })) {
    if (!underWay.includes(planId)) clearReminder(plans, planId)
  }
}

const reminderTable = createReducer<PlansState>({
  PLANS_SUCCESS: (plans, { type }) => (type === 'USER' ? endReminders(plans) : undefined),
  PLAN_SUCCESS: endReminders,
})

// `sliceTable` comes first, since it adds the record that `planTable` then marks as loading, and
// `reminderTable` last, since it reads the merged plans.
export const plansReducer = processReducers(initialState, [
  sliceTable,
  planListTable,
  planTable,
  planDayTable,
  reminderTable,
])
