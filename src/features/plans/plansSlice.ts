import { action } from '@/core/actions'
import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Plan } from '@/core/records/plan'
import { createReducer, processReducers } from '@/core/reducerUtils'

export interface PlanList {
  plans: Plan[]
  /** `retryCount` counts the failed item completions since the last one that succeeded. */
  state: EditableListState & { retryCount?: number }
}

/** Plan id → ISO 8601 date-time: the time of day of the reminder and the first day it fires. */
export type PlanReminders = Record<string, string | null>

export interface PlansState {
  USER: PlanList
  FEATURED: PlanList
  /** The plan whose day the player is playing, and that day's playlist. */
  currentPlanId: string | null
  currentPlanPlaylistId: string | null
  /** Set by a creation or translation, until a screen has navigated to it. */
  lastCreatedPlanId: string | null
  lastTranslatedId: string | null
  reminders: PlanReminders
  /** The reminders kept aside while they are switched off. */
  remindersCopy: PlanReminders
}

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_PLANS_RESET: undefined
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
  lastCreatedPlanId: null,
  lastTranslatedId: null,
  reminders: {},
  remindersCopy: {},
}

export const plansReducer = processReducers(initialState, [
  createReducer<PlansState>({
    PLAYER_PLAYLIST_SUCCESS(plans, { planId = null, planPlaylistId = null }) {
      plans.currentPlanId = planId
      plans.currentPlanPlaylistId = planPlaylistId
    },
    FEATURED_PLANS_RESET(plans) {
      plans.FEATURED = emptyPlanList()
    },
    TOGGLE_PLAN_REMINDERS(plans, isOn) {
      const all = { ...plans.remindersCopy, ...plans.reminders }
      plans.reminders = isOn ? all : {}
      plans.remindersCopy = isOn ? {} : all
    },
  }),
])
