import { current } from '@reduxjs/toolkit'

import { DataRetrievalTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import { failLoad, finishLoad, startLoad, type PageMeta } from '@/core/loadState'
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

const IDLE = { loadingMore: false, refreshing: false }

export const planListTable = createReducer<PlansState, PlanList, PageRequest>(
  {
    PLANS_START({ state }, { retrievalType }) {
      startLoad(state)
      state.loading = retrievalType === DataRetrievalTypes.INITIAL_PAGE
      state.refreshing = retrievalType === DataRetrievalTypes.REFRESH
      state.loadingMore = retrievalType === DataRetrievalTypes.NEXT_PAGE
    },
    PLANS_SUCCESS(list, { retrievalType, plans, meta, keptIds }) {
      const isNext = retrievalType === DataRetrievalTypes.NEXT_PAGE
      finishLoad(list.state)
      Object.assign(list.state, IDLE)
      // A refresh in the meantime has begun the list anew, so this page would leave a gap.
      if (isNext && meta.currentPage > list.state.meta.currentPage + 1) return

      const stored = current(list.plans)
      const storedById = indexById(stored)
      const page = plans.map((plan) => mergePlan(plan, storedById.get(String(plan.id))))
      const pageById = indexById(page)
      const merged = isNext
        ? [...stored.map((plan) => pageById.get(plan.id) ?? plan), ...page]
        : [...page, ...stored.filter(({ id }) => keptIds.includes(id))]
      list.plans = uniqueBy(merged, ({ id }) => id)
      list.state.meta = meta
    },
    PLANS_FAILED({ state }, { error }) {
      failLoad(state, error)
      Object.assign(state, IDLE)
    },
  },
  (plans, { type }) => plans[type],
)
