import { current } from '@reduxjs/toolkit'

import { createItemState } from '@/core/loadState'
import type {
  CandidateItem,
  Playlist,
  PlaylistItem,
  PlaylistItemText,
  WirePlaylist,
  WirePlaylistItem,
} from '@/core/records/playlist'
import { givenFields } from '@/core/utils/givenFields'
import { indexById } from '@/core/utils/indexById'
import { uniqueBy } from '@/core/utils/uniqueBy'

export const countVerses = (items: PlaylistItem[]) =>
  items.reduce((sum, { verses }) => sum + verses, 0)

export const toWireItem = (item: PlaylistItem): WirePlaylistItem => ({
  ...item,
  id: Number(item.id),
})

/** Stored items keep their texts, which only the request for a single playlist returns. */
export function mergeItems(items: WirePlaylistItem[], stored?: PlaylistItem[]): PlaylistItem[] {
  const storedById = indexById(stored)
  return uniqueBy(items, ({ id }) => id).map((item) => {
    const id = String(item.id)
    const { lacksRecording, ...before } = storedById.get(id) ?? {}
    return { verses: 0, completed: false, ...before, ...givenFields(item), id }
  })
}

const getItemIds = ({ items }: Playlist) => items.map(({ id }) => id).join()

/**
 * The fields that this device changed during a request, whose response may have the old values. `old` and
 * `now` are the stored playlist when the request started and ended.
 */
export function getWrittenFields(
  old: Playlist | undefined,
  now: Playlist | undefined,
  /** A deletion of passages was waiting in the offline queue when the request started. */
  isQueued: boolean,
) {
  if (!old || !now) return {}
  // Also what was still being sent when the request began: the response may lack it.
  const wasFollowed = old.state.following || old.following !== now.following
  const isOrdering = old.state.updating && old.oldItems !== undefined
  // The lists are compared first, since a plan can have a thousand days, most of them unchanged.
  const hasNewItems = old.items !== now.items && getItemIds(old) !== getItemIds(now)
  const wasOrdered = isOrdering || isQueued || hasNewItems
  const hasNewLink = old.externalContent !== now.externalContent
  return {
    ...(old.name !== now.name && { name: now.name }),
    ...(old.draft !== now.draft && { draft: now.draft }),
    ...(hasNewLink && { externalContent: now.externalContent }),
    ...(wasFollowed && { following: now.following }),
    ...(wasOrdered && {
      items: now.items.map(toWireItem),
      verses: now.verses,
      totalDuration: now.totalDuration,
    }),
  }
}

/** The received playlist with those fields. */
export function keepWrittenFields(
  received: WirePlaylist,
  written: ReturnType<typeof getWrittenFields>,
): WirePlaylist {
  // Keeps the received items where they exist, since they may have texts.
  const items = written.items?.map(
    (item) => received.items?.find(({ id }) => id === item.id) ?? item,
  )
  return { ...received, ...written, ...(items && { items }) }
}

/** Downloaded texts, by item id. */
export type ItemTexts = Partial<Record<string, PlaylistItemText>>

export function addTexts(items: PlaylistItem[], texts: ItemTexts) {
  for (const item of items) {
    const content = texts[item.id]
    if (!content) continue
    item.verseText = content.text
    item.itemTimestamps = content.timestamps
  }
}

export function markRecordingMissing(items: PlaylistItem[], itemId: string) {
  const item = items.find(({ id }) => id === itemId)
  if (item) item.lacksRecording = true
}

/** Begins an update. A new order shows at once, also on the screen behind the editor. */
export function startUpdate(playlist: Playlist, itemIds: string[] | undefined) {
  // Left from an earlier run of the app, which ended during an update.
  if (!playlist.state.updating) delete playlist.oldItems
  playlist.state.updating = true
  if (!itemIds) return
  const stored = current(playlist.items)
  const storedById = indexById(stored)
  playlist.oldItems = stored
  playlist.items = itemIds.flatMap((id) => storedById.get(id) ?? [])
}

export function failUpdate(playlist: Playlist) {
  playlist.state.updating = false
  if (playlist.oldItems) playlist.items = playlist.oldItems
  delete playlist.oldItems
}

/**
 * Reducers pass `current(stored)`: reading the items of a long playlist through an Immer draft takes
 * longer than a frame.
 */
export function mergePlaylist(received: WirePlaylist, stored?: Playlist): Playlist {
  const items = received.items ? mergeItems(received.items, stored?.items) : (stored?.items ?? [])
  return {
    ...createItemState({}, { following: false, saving: false }),
    ...stored,
    ...givenFields(received),
    id: String(received.id),
    items,
    verses: countVerses(items) || (received.verses ?? 0),
  }
}

/**
 * The source's passages with the translation's filesets. Passages that the translation lacks have
 * no audio.
 */
export function matchTranslation(
  source: PlaylistItem[],
  translated: WirePlaylistItem[],
  bibleId: string,
): CandidateItem[] {
  const unused = new Set(translated)
  return source.map(({ id, duration, completed, verseText, itemTimestamps, ...item }) => {
    const match = [...unused].find(
      (other) =>
        other.bookId === item.bookId &&
        other.chapterStart === item.chapterStart &&
        other.chapterEnd === item.chapterEnd &&
        (!other.verseStart || other.verseStart === item.verseStart),
    )
    if (match) unused.delete(match)
    const { filesetId, verseStart, verseEnd, fullChapter } = match ?? item
    return {
      ...item,
      ...{ bibleId, filesetId, verseStart, verseEnd, fullChapter },
      metadata: { ...item.metadata, bibleId },
      hasAudio: match !== undefined,
    }
  })
}
