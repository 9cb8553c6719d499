import { current } from '@reduxjs/toolkit'

import { isRejection, type Failure } from '@/core/failure'
import { failLoad, finishLoad, startLoad } from '@/core/loadState'
import type { Plan, PlanDay } from '@/core/records/plan'
import type { WirePlaylist, WirePlaylistItem } from '@/core/records/playlist'
import { createReducer } from '@/core/reducerUtils'
import { indexById } from '@/core/utils/indexById'
import {
  addTexts,
  failUpdate,
  markRecordingMissing,
  mergeItems,
  mergePlaylist,
  startUpdate,
  type ItemTexts,
} from '@/features/playlists/playlistRecords'

import { getPercentageCompleted, getPlanPercentage } from '../planProgress'
import type { PlansState } from '../plansSlice'

/** A day is named by its playlist's id. */
export type OfDay = { planId: string; planPlaylistId: string }
export type OfItem = OfDay & { playlistItemId: string }
type Failed = { error: Failure }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAN_DAY_START: OfDay
    PLAN_DAY_SUCCESS: OfDay & { playlist: WirePlaylist }
    PLAN_DAY_FAILED: OfDay & Failed
    PLAN_DAY_TEXTS_READ: OfDay & { texts: ItemTexts }
    PLAN_ITEM_LEFT: OfItem & { elapsedTime: number }
    /** `itemIds` is the new order, if that is what changes. */
    PLAN_PLAYLIST_UPDATE_START: OfDay & { itemIds?: string[] }
    /** Without `playlist` while a deletion waits in the offline queue. */
    PLAN_PLAYLIST_UPDATE_SUCCESS: OfDay & { playlist?: WirePlaylist }
    PLAN_PLAYLIST_UPDATE_FAILED: OfDay & Failed
    PLAN_PLAYLIST_ITEMS_START: OfDay
    PLAN_PLAYLIST_ITEMS_SUCCESS: OfDay & { items: WirePlaylistItem[] }
    PLAN_PLAYLIST_ITEMS_FAILED: OfDay & Failed
    /** A completion shows from its start, and is taken back only if the service rejects it. */
    PLAN_COMPLETE_ITEM_START: OfItem
    PLAN_COMPLETE_ITEM_SUCCESS: OfItem
    PLAN_COMPLETE_ITEM_FAILED: OfItem & Failed
    PLAN_COMPLETE_DAY_START: OfDay
    PLAN_COMPLETE_DAY_SUCCESS: OfDay
    PLAN_COMPLETE_DAY_FAILED: OfDay & Failed
  }
}

type Found = { plan: Plan; day: PlanDay }

function updatePercentages({ plan, day }: Found) {
  day.percentageCompleted = getPercentageCompleted(day)
  plan.percentageCompleted = getPlanPercentage(current(plan.days))
}

function markItem(found: Found, itemId: string, completed: boolean) {
  const item = found.day.playlist.items.find(({ id }) => id === itemId)
  if (item) item.completed = completed
  updatePercentages(found)
}

/** Keeps the stored progress, since a day's response may be older than a completion. */
function receivePlaylist(day: PlanDay, playlist: WirePlaylist) {
  const before = current(day.playlist)
  const itemsBefore = indexById(before.items)
  const { state, items, ...merged } = mergePlaylist(playlist, before)
  Object.assign(day.playlist, merged)
  day.playlist.items = items.map((item) => {
    const { completed = item.completed, lacksRecording } = itemsBefore.get(item.id) ?? {}
    return { ...item, completed, ...(lacksRecording && { lacksRecording }) }
  })
}

/** An edit can complete the day, or make it incomplete again. */
function finishEdit(found: Found) {
  found.day.playlist.state.updating = false
  updatePercentages(found)
  found.day.completed = found.day.percentageCompleted === 100
}

const setUpdating =
  (updating: boolean) =>
  ({ day }: Found) => {
    day.playlist.state.updating = updating
  }

export const planDayTable = createReducer<PlansState, Found, OfDay>(
  {
    PLAN_DAY_START: ({ day }) => startLoad(day.state),
    PLAN_DAY_SUCCESS({ day }, { playlist }) {
      receivePlaylist(day, playlist)
      finishLoad(day.state)
    },
    PLAN_DAY_FAILED: ({ day }, { error }) => failLoad(day.state, error),

    PLAN_DAY_TEXTS_READ: ({ day }, { texts }) => addTexts(day.playlist.items, texts),

    PLAYER_RECORDING_MISSING: ({ day }, { itemId }) =>
      markRecordingMissing(day.playlist.items, itemId),

    PLAN_ITEM_LEFT({ day }, { playlistItemId, elapsedTime }) {
      const item = day.playlist.items.find(({ id }) => id === playlistItemId)
      if (item) item.elapsedTime = elapsedTime
    },

    PLAN_PLAYLIST_UPDATE_START: ({ day }, { itemIds }) => startUpdate(day.playlist, itemIds),
    PLAN_PLAYLIST_UPDATE_SUCCESS(found, { playlist }) {
      if (playlist) receivePlaylist(found.day, playlist)
      delete found.day.playlist.oldItems
      finishEdit(found)
    },
    PLAN_PLAYLIST_UPDATE_FAILED: ({ day }) => failUpdate(day.playlist),

    PLAN_PLAYLIST_ITEMS_START: setUpdating(true),
    PLAN_PLAYLIST_ITEMS_SUCCESS(found, { items }) {
      const { playlist, state } = found.day
      const stored = indexById(playlist.items)
      playlist.items.push(...mergeItems(items).filter(({ id }) => !stored.has(id)))
      // Makes the day due, since the new items have no texts yet.
      state.cacheUntil = 0
      finishEdit(found)
    },
    PLAN_PLAYLIST_ITEMS_FAILED: setUpdating(false),

    PLAN_COMPLETE_ITEM_START(found, { playlistItemId }) {
      if (found.plan.startDate) markItem(found, playlistItemId, true)
    },
    PLAN_COMPLETE_ITEM_FAILED(found, { playlistItemId, error }) {
      if (isRejection(error)) markItem(found, playlistItemId, false)
    },
    PLAN_COMPLETE_DAY_START(found) {
      if (!found.plan.startDate) return
      found.day.completed = true
      for (const item of found.day.playlist.items) item.completed = true
      updatePercentages(found)
    },
    PLAN_COMPLETE_DAY_FAILED({ day }, { error }) {
      if (isRejection(error)) day.completed = false
    },
  },
  ({ USER }, { planId, planPlaylistId }) => {
    const plan = USER.plans.find(({ id }) => id === planId)
    // Searching the draft would create a proxy for each of up to 1,094 days.
    const index = plan && current(plan).days.findIndex((day) => day.playlistId === planPlaylistId)
    const day = plan?.days[index ?? -1]
    return plan && day && { plan, day }
  },
)
