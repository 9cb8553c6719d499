import { current } from '@reduxjs/toolkit'

import { DataRetrievalTypes } from '@/core/appTypes'
import { failPage, finishPage, startPage } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import type { PageMeta } from '@/core/loadState'
import type { WirePlan } from '@/core/records/plan'
import { createReducer } from '@/core/reducerUtils'
import { indexById } from '@/core/utils/indexById'
import { uniqueBy } from '@/core/utils/uniqueBy'

import { mergePlan } from '../planRecords'
import type { PlanList, PlanListType, PlansState } from '../plansSlice'

type PageRequest = { type: PlanListType; retrievalType: DataRetrievalTypes }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLANS_START: PageRequest
    /** `keptIds` stay even when a first page does not list them. */
    PLANS_SUCCESS: PageRequest & { plans: WirePlan[]; meta: PageMeta; keptIds: string[] }
    PLANS_FAILED: PageRequest & { error: Failure }
  }
}

export const planListTable = createReducer<PlansState, PlanList, PageRequest>(
  {
    PLANS_START: ({ state }, request) => startPage(state, request),
    PLANS_SUCCESS(list, { plans, keptIds, ...response }) {
      if (!finishPage(list.state, response)) return

      const isNext = response.retrievalType === DataRetrievalTypes.NEXT_PAGE
      const stored = current(list.plans)
      const storedById = indexById(stored)
      const page = plans.map((plan) => mergePlan(plan, storedById.get(String(plan.id))))
      const pageById = indexById(page)
      const merged = isNext
        ? [...stored.map((plan) => pageById.get(plan.id) ?? plan), ...page]
        : [...page, ...stored.filter(({ id }) => keptIds.includes(id))]
      list.plans = uniqueBy(merged, ({ id }) => id)
    },
    PLANS_FAILED: ({ state }, failure) => failPage(state, failure),
  },
  (plans, { type }) => plans[type],
)
