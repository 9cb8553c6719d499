import type { SortByTypes, SortDirectionTypes } from '@/core/appTypes'
import type { WirePlan } from '@/core/records/plan'

import { path } from '../urls'
import { requestAsUser, type ApiOptions, type GetApiToken } from '../requests'
import type { Id, Translation } from './playlistFunctions'

type PlanListQuery = {
  page: number
  featured: boolean
  sortBy: SortByTypes
  sortDir: SortDirectionTypes
  iso?: string
}

/** `days` is how many, as the user typed it. */
type NewPlan = { name: string; suggestedStartDate: string; days: number | string }

type SentPlan = { id: Id } & Pick<WirePlan, 'name' | 'suggestedStartDate' | 'totalDays'>

/** The date is written "yyyy-MM-dd". */
type PlanStart = { planId: Id; startDate: string }

export function planFunctions(getApiToken: GetApiToken, options?: ApiOptions) {
  const send = requestAsUser(getApiToken, { tokenFirst: true, ...options })
  const sendTokenLast = requestAsUser(getApiToken, options)

  return {
    plansGet: (params: PlanListQuery) => send({ schema: 'plans', path: 'plans', params }),

    planGet: (id: Id) => send({ schema: 'wholePlan', path: path`plans/${id}` }),

    planCreate: (plan: NewPlan) =>
      send({ schema: 'plan', method: 'POST', path: 'plans', body: plan }),

    /** `days` names the days that stay, in their new order, joined by ",". */
    planUpdate: ({ id, ...plan }: SentPlan, days: string) =>
      send({
        schema: 'plan',
        method: 'PUT',
        path: path`plans/${id}`,
        params: { days },
        body: plan,
      }),

    planDelete: (id: Id) => send({ method: 'DELETE', path: path`plans/${id}` }),

    planStart: ({ planId, startDate }: PlanStart) =>
      send({
        schema: 'startedPlan',
        method: 'POST',
        path: path`plans/${planId}/start`,
        body: { startDate },
      }),

    planReset: ({ planId, startDate }: PlanStart) =>
      send({
        schema: 'resetPlan',
        method: 'POST',
        path: path`plans/${planId}/reset`,
        body: { startDate },
      }),

    planStop: (id: Id) => send({ method: 'DELETE', path: path`plans/${id}/stop` }),

    planAddDays: ({ planId, numDays }: { planId: Id; numDays: number }) =>
      send({
        schema: 'planDays',
        method: 'POST',
        path: path`plans/${planId}/day`,
        body: { days: numDays },
      }),

    planCompleteDay: (dayId: Id) =>
      send({ method: 'POST', path: path`plans/day/${dayId}/complete`, suppressDialog: true }),

    planTranslate: ({ id }: { id: Id }, params: Translation) =>
      send({ schema: 'wholePlan', path: path`plans/${id}/translate`, params }),

    planSave: (id: Id, params: { draft: boolean }) =>
      sendTokenLast({ method: 'POST', path: path`plans/${id}/draft`, params }),
  }
}
