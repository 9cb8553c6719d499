import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react'

import { getPaging } from '@/components/list/getPaging'
import { DataRetrievalTypes } from '@/core/appTypes'
import { holdOpen } from '@/core/openRecords'
import type { Plan } from '@/core/records/plan'
import { isEqual } from '@/core/utils/isEqual'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import type { RootState } from '@/store/rootState'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getIsActiveTab, getUserId } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { getPlan, getPlans } from './planActions'
import { loadPlanDay, readDownloadedTexts } from './planDayActions'
import { isPlanCompleted } from './planProgress'
import { findDay, getUserPlan, isPlanLoaded } from './planSelectors'
import type { PlanListType } from './plansSlice'

function getRowFields(plan: Plan) {
  const { days, state, ...fields } = plan
  const { stopping, deleting } = state
  return { ...fields, days: days.length, isCompleted: isPlanCompleted(plan), stopping, deleting }
}

/** Compares only what rows show, since an open plan changes with every day that it loads. */
const listAlike = (plans: Plan[], others: Plan[]) =>
  plans === others || isEqual(plans.map(getRowFields), others.map(getRowFields))

/** The service never counts a day without items as completed. */
const withFullPercentage = (plan: Plan): Plan =>
  isPlanCompleted(plan) ? { ...plan, percentageCompleted: 100 } : plan

/**
 * Reloads the first page whenever a screen opens, and shows the stored plans meanwhile. Use them
 * only for rows: their days may be out of date.
 */
export function useGetPlans(type: PlanListType) {
  const { dispatch, getState } = useAppStore()
  const { isConnected } = useHasConnection()
  const stored = useAppSelector((root) => root.plans[type].plans, listAlike)
  const plans = useMemo(() => stored.map(withFullPercentage), [stored])
  const state = useAppSelector((root) => root.plans[type].state)
  const mayLoad = useAppSelector((root) => type === 'FEATURED' || getUserId(root) !== undefined)
  const canLoad = mayLoad && isConnected
  const isActiveTab = useAppSelector(getIsActiveTab)

  const [wasLoaded, setWasLoaded] = useState(false)
  // Once this browser tab becomes active, the list is as another one has stored it, maybe never loaded.
  const isCurrent = wasLoaded && Boolean(state.cacheUntil)

  async function load(retrievalType: DataRetrievalTypes) {
    const outcome = await dispatch(getPlans({ type, retrievalType }))
    if (outcome.ok) setWasLoaded(true)
    return outcome
  }
  const loadFirstPage = () => void load(DataRetrievalTypes.INITIAL_PAGE)
  const loadNow = useEffectEvent(loadFirstPage)
  useEffect(() => {
    if (canLoad) loadNow()
  }, [type, canLoad, isActiveTab])
  useOnRetry(() => canLoad && getState().plans[type].state.error && loadFirstPage())

  const isMissing = mayLoad && !state.cacheUntil
  const hasFailed = isMissing && (!isConnected || Boolean(state.error))
  return {
    plans,
    /** The list has been loaded since this hook mounted. */
    isCurrent,
    /** The list is still being loaded, so do not take an empty one for a user without plans. */
    isAwaited: canLoad && !isCurrent && !state.error,
    isLoading: isMissing && !hasFailed,
    hasFailed,
    paging: getPaging(state, isConnected, mayLoad ? load : undefined),
  }
}

/**
 * Reloads the plan whenever a screen opens and when the connection returns. `plan` is undefined
 * until the plan itself has been loaded; `summary` may have only what a list contained.
 */
export function useGetPlan(planId: string | undefined) {
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const userId = useAppSelector(getUserId)
  const isActiveTab = useAppSelector(getIsActiveTab)
  const summary = useAppSelector((state) => getUserPlan(state, planId))

  function load() {
    if (planId && !getUserPlan(store.getState(), planId)?.state.loading) {
      void store.dispatch(getPlan(planId))
    }
  }
  const loadNow = useEffectEvent(load)

  useEffect(() => (planId ? holdOpen('plan', planId) : undefined), [planId])
  // Progress belongs to the user, so a guest who signs in needs the plan again.
  useEffect(() => {
    if (isConnected) loadNow()
  }, [planId, isConnected, userId, isActiveTab])
  // If another screen has deleted the plan, this request returns the 404 for `isGone`.
  const isMissing = !summary && userId !== undefined
  useEffect(() => {
    if (isMissing && isConnected) loadNow()
  }, [isMissing, isConnected])

  const plan = summary && isPlanLoaded(summary) ? summary : undefined
  const error = summary?.state.error
  const hasFailed = Boolean(planId) && !plan && (!isConnected || Boolean(error))
  useOnRetry(() => error && load())
  return { plan, summary, hasFailed, isGone: Boolean(error && error.code === 404) }
}

/**
 * Loads a day when it is due. If texts are missing, it is also loaded when it opens and when the
 * connection returns; until then the texts come from the downloads.
 */
export function useLoadPlanDay(planId: string | undefined, planPlaylistId: string | undefined) {
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const selectDay = (state: RootState) => findDay(getUserPlan(state, planId), planPlaylistId)
  const isReady = useAppSelector(
    (state) => selectDay(state) !== undefined && !getUserPlan(state, planId)?.state.loading,
  )

  const load = useCallback(() => loadPlanDay(planId, planPlaylistId), [planId, planPlaylistId])
  useLoadWhenDue((state) => selectDay(state)?.state, isReady ? load : undefined)
  const loadMissingTexts = useEffectEvent(() => {
    const items = selectDay(store.getState())?.playlist.items
    if (items?.some(({ verseText }) => verseText === undefined)) store.dispatch(load())
  })
  useEffect(() => {
    if (!isReady || !isConnected) return
    // After the effects of the screen: if they reload the plan, the day is loaded afterwards
    // anyway.
    const timer = setTimeout(() => loadMissingTexts())
    return () => clearTimeout(timer)
  }, [load, isReady, isConnected])

  const downloadedShare = useAppSelector((state) => {
    const day = selectDay(state)
    const isOutOfReach = !isConnected || Boolean(day?.state.error)
    return isOutOfReach ? getPassagesDownload(state, day?.playlist.items).downloadProgress : 0
  })
  useEffect(() => {
    if (planId && planPlaylistId && downloadedShare > 0) {
      void store.dispatch(readDownloadedTexts({ planId, planPlaylistId }))
    }
  }, [store, planId, planPlaylistId, downloadedShare])
}

export function useGetPlanDay(planId: string | undefined, planPlaylistId: string | undefined) {
  useLoadPlanDay(planId, planPlaylistId)
  const plan = useAppSelector((state) => getUserPlan(state, planId))
  return { plan, day: findDay(plan, planPlaylistId) }
}
