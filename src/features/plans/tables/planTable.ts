import { current } from '@reduxjs/toolkit'

import type { Failure } from '@/core/failure'
import { createItemState, failLoad, finishLoad, startLoad } from '@/core/loadState'
import type { Plan, WirePlan, WirePlanDay } from '@/core/records/plan'
import { createReducer } from '@/core/reducerUtils'
import { indexById } from '@/core/utils/indexById'

import {
  getPlanPercentage,
  isOpenDay,
  isPlanStarted,
  wasReset,
  withoutProgress,
} from '../planProgress'
import { mergePlan, mergePlanDays } from '../planRecords'
import type { PlansState } from '../plansSlice'

export type OfPlan = { planId: string }
type Failed = OfPlan & { error: Failure }
type PlanResponse = OfPlan & {
  plan: WirePlan
  /** What is completed on this device stays so. */
  keepsProgress: boolean
}

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAN_START: OfPlan
    PLAN_SUCCESS: PlanResponse
    PLAN_FAILED: Failed
    PLAN_TRACK_PLAYED: OfPlan & { itemId: string }
    /** `days` are the ids of the days in a new order. */
    PLAN_UPDATE_START: OfPlan & { days?: string[] }
    /** Without `plan` while a deletion waits in the offline queue. */
    PLAN_UPDATE_SUCCESS: OfPlan & Partial<PlanResponse>
    PLAN_UPDATE_FAILED: Failed
    PLAN_ADD_DAYS_START: OfPlan
    PLAN_ADD_DAYS_SUCCESS: OfPlan & { days: WirePlanDay[] }
    PLAN_ADD_DAYS_FAILED: Failed
    PLAN_START_START: OfPlan
    PLAN_START_SUCCESS: OfPlan & { startDate: string }
    PLAN_START_FAILED: Failed
    PLAN_RESET_START: OfPlan
    PLAN_RESET_SUCCESS: OfPlan & { plan: WirePlan }
    PLAN_RESET_FAILED: Failed
    PLAN_STOP_START: OfPlan
    PLAN_STOP_SUCCESS: OfPlan
    PLAN_STOP_FAILED: Failed
    PLAN_SAVE_START: OfPlan
    PLAN_SAVE_SUCCESS: OfPlan
    PLAN_SAVE_FAILED: Failed
  }
}

type BusyFlag = 'updating' | 'addingDay' | 'starting' | 'resetting' | 'stopping' | 'saving'

const setFlag = (flag: BusyFlag, value: boolean) => (plan: Plan) => {
  plan.state[flag] = value
}

function restoreProgress(plan: Plan, before: Plan) {
  const daysBefore = indexById(before.days)
  for (const day of plan.days) {
    const dayBefore = daysBefore.get(day.id)
    if (dayBefore?.completed) day.completed = true
    const itemsBefore = indexById(dayBefore?.playlist.items)
    for (const item of day.playlist.items) {
      if (!item.completed && itemsBefore.get(item.id)?.completed) item.completed = true
    }
  }
  plan.percentageCompleted = Math.max(plan.percentageCompleted, getPlanPercentage(plan.days))
}

function receivePlan(plan: Plan, received: WirePlan, keepsProgress = false) {
  const before = current(plan)
  const isReset = !keepsProgress && wasReset(received.days, before.days)
  const { state, ...merged } = mergePlan(received, isReset ? withoutProgress(before) : before)
  Object.assign(plan, merged)
  if (received.days) delete plan.oldDays
  if (!plan.startDate) return
  if (isReset) begin(plan)
  if (keepsProgress && received.days) restoreProgress(plan, before)
}

function clearProgress(plan: Plan) {
  const { state, ...cleared } = withoutProgress(current(plan))
  Object.assign(plan, cleared)
}

/** Marks the first open item as played, since a start date alone does not make a plan started. */
function begin(plan: Plan) {
  const first = current(plan).days.find(isOpenDay)?.playlist.items[0]
  if (first && !isPlanStarted(current(plan))) plan.playedTracks.push(first.id)
}

export const planTable = createReducer<PlansState, Plan, OfPlan>(
  {
    PLAN_START: ({ state }) => startLoad(state),
    PLAN_SUCCESS(plan, { plan: received, keepsProgress }) {
      receivePlan(plan, received, keepsProgress)
      finishLoad(plan.state)
    },
    PLAN_FAILED: ({ state }, { error }) => failLoad(state, error),

    PLAN_TRACK_PLAYED({ playedTracks }, { itemId }) {
      if (!playedTracks.includes(itemId)) playedTracks.push(itemId)
    },

    PLAN_UPDATE_START(plan, { days }) {
      plan.state.updating = true
      if (!days) return
      const stored = current(plan.days)
      const storedById = indexById(stored)
      plan.oldDays = stored
      plan.days = days.flatMap((id) => storedById.get(id) ?? [])
    },
    PLAN_UPDATE_SUCCESS(plan, { plan: received, keepsProgress }) {
      if (received) receivePlan(plan, received, keepsProgress)
      plan.state.updating = false
      delete plan.oldDays
    },
    PLAN_UPDATE_FAILED(plan) {
      plan.state.updating = false
      const { days, oldDays } = current(plan)
      if (!oldDays) return
      // A restored day is due again: while it was deleted, the response to its load may have
      // arrived.
      const daysById = indexById(days)
      plan.days = oldDays.map((day) => daysById.get(day.id) ?? createItemState(day))
      delete plan.oldDays
    },

    PLAN_ADD_DAYS_START: setFlag('addingDay', true),
    PLAN_ADD_DAYS_SUCCESS(plan, { days }) {
      plan.state.addingDay = false
      // A reload of the plan may have added them already.
      const storedById = indexById(current(plan.days))
      plan.days.push(...mergePlanDays(days).filter(({ id }) => !storedById.has(id)))
      plan.totalDays = plan.days.length
    },
    PLAN_ADD_DAYS_FAILED: setFlag('addingDay', false),

    PLAN_START_START: setFlag('starting', true),
    PLAN_START_SUCCESS(plan, { startDate }) {
      plan.state.starting = false
      plan.startDate = startDate
      begin(plan)
    },
    PLAN_START_FAILED: setFlag('starting', false),

    PLAN_RESET_START: setFlag('resetting', true),
    PLAN_RESET_SUCCESS(plan, { plan: received }) {
      clearProgress(plan)
      receivePlan(plan, received)
      plan.state.resetting = false
      begin(plan)
    },
    PLAN_RESET_FAILED: setFlag('resetting', false),

    PLAN_STOP_START: setFlag('stopping', true),
    PLAN_STOP_SUCCESS(plan) {
      clearProgress(plan)
      plan.startDate = null
      plan.state.stopping = false
    },
    PLAN_STOP_FAILED: setFlag('stopping', false),

    PLAN_SAVE_START: setFlag('saving', true),
    PLAN_SAVE_SUCCESS(plan) {
      plan.state.saving = false
      plan.draft = false
      delete plan.translatedPercentage
      delete plan.translationData
    },
    PLAN_SAVE_FAILED: setFlag('saving', false),
  },
  ({ USER }, { planId }) => USER.plans.find(({ id }) => id === planId),
)
