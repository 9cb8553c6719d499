import { action } from '@/core/actions'
import { isLoadDue } from '@/core/loadState'
import type { NewItem } from '@/core/records/playlist'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { addPassages } from '@/features/playlists/addPassages'
import { readItemTexts } from '@/features/playlists/localPlaylistActions'
import { keepWrittenFields } from '@/features/playlists/playlistRecords'
import { savePlaylistChanges, type ItemChanges } from '@/features/playlists/savePlaylistChanges'
import type { RootState } from '@/store/rootState'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import { getHasConnection } from '@/store/shared/selectors'

import { getDayEdits } from './keepLocalEdits'
import { findDay, getUserPlan } from './planSelectors'
import type { OfDay } from './tables/planDayTable'

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    updatePlanDay: DayUpdate
  }
}

/** Loads a day's playlist with its texts. */
export const getPlanDay = createThunk({
  async onStart({ planId, planPlaylistId }: OfDay, { api, getState }) {
    const find = (state: RootState) => findDay(getUserPlan(state, planId), planPlaylistId)
    const before = getState()
    const playlist = await api.playlistGet(planPlaylistId)
    return keepWrittenFields(playlist, getDayEdits(before, find(before), find(getState())))
  },
  actions: [
    (day) => action('PLAN_DAY_START', day),
    (playlist, day) => action('PLAN_DAY_SUCCESS', { ...day, playlist }),
    (error, day) => action('PLAN_DAY_FAILED', { ...day, error }),
  ],
})

/**
 * Loads a day, unless it or its plan is loading: once the plan has arrived, its days are due again.
 */
export const loadPlanDay =
  (planId: string | undefined, planPlaylistId: string | undefined): AppThunk =>
  (dispatch, getState) => {
    const plan = getUserPlan(getState(), planId)
    const day = findDay(plan, planPlaylistId)
    if (!plan || !day || plan.state.loading || day.state.loading) return
    void dispatch(getPlanDay({ planId: plan.id, planPlaylistId: day.playlistId }))
  }

/** Of the `count` days from index `first` on, loads those that are due. */
export const loadMoreDays =
  ({ planId, first, count }: { planId: string; first: number; count: number }): AppThunk =>
  (dispatch, getState) => {
    if (!getHasConnection(getState())) return
    const days = getUserPlan(getState(), planId)?.days.slice(first, first + count) ?? []
    for (const day of days) if (isLoadDue(day.state)) dispatch(loadPlanDay(planId, day.playlistId))
  }

/** Fills in a day's missing texts from the downloads. */
export const readDownloadedTexts =
  (day: OfDay): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const items = findDay(getUserPlan(getState(), day.planId), day.planPlaylistId)?.playlist.items
    const missing = items?.filter(({ verseText }) => verseText === undefined) ?? []
    if (missing.length === 0) return
    dispatch(action('PLAN_DAY_TEXTS_READ', { ...day, texts: await readItemTexts(missing) }))
  }

export const addToPlanDay = createThunk({
  onStart({ planId, planPlaylistId, item }: OfDay & { item: NewItem | NewItem[] }, context) {
    const day = findDay(getUserPlan(context.getState(), planId), planPlaylistId)
    return addPassages(context.api, planPlaylistId, [item].flat(), day?.playlist.items)
  },
  actions: [
    ({ item, ...day }) => action('PLAN_PLAYLIST_ITEMS_START', day),
    (items, { item, ...day }) => action('PLAN_PLAYLIST_ITEMS_SUCCESS', { ...day, items }),
    (error, { item, ...day }) => action('PLAN_PLAYLIST_ITEMS_FAILED', { ...day, error }),
  ],
})

type DayUpdate = OfDay & { changes: ItemChanges & { externalContent?: string } }

export const updatePlanDay = createThunk({
  async onStart({ planId, planPlaylistId, changes }: DayUpdate, { api, dispatch, getState }) {
    const { deletedIds } = changes
    if (deletedIds && mustQueue(getState())) {
      const call = {
        args: [{ planId, planPlaylistId, changes: { deletedIds } }],
        filterValue: `day-${planPlaylistId}`,
      } as const
      dispatch(addActionToQueue({ action: 'updatePlanDay', ...call }))
      return undefined
    }
    return savePlaylistChanges(api, planPlaylistId, changes)
  },
  actions: [
    ({ changes, ...day }) =>
      action('PLAN_PLAYLIST_UPDATE_START', { ...day, itemIds: changes.itemIds }),
    (playlist, { changes, ...day }) => action('PLAN_PLAYLIST_UPDATE_SUCCESS', { ...day, playlist }),
    (error, { changes, ...day }) => action('PLAN_PLAYLIST_UPDATE_FAILED', { ...day, error }),
  ],
})
