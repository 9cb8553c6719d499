import * as v from 'valibot'

import type { ItemState } from '@/core/loadState'
import { authorSchema } from './user'
import {
  dictionary,
  flag,
  key,
  label,
  nullish,
  number,
  optional,
  or,
  record,
  text,
  wholeList,
  type Infer,
} from './lenient'

const passageSchema = record({
  bookId: key,
  chapterStart: number,
  chapterEnd: or(number, 0),
  verseStart: or(number, 0),
  verseEnd: or(number, 0),
})

/** An item whose passage is lost still holds its place in the playlist. */
export const playlistItemSchema = record({
  ...passageSchema.entries,
  id: number,
  bookId: label,
  chapterStart: or(number, 0),
  /** Its suffix gives the item's kind, and letters 4 to 6 the version. */
  filesetId: label,
  bibleId: label,
  fullChapter: or(flag, false),
  verses: optional(number),
  /** Seconds. */
  duration: or(number, 0),
  completed: optional(flag),
  metadata: or(
    record({ bibleId: label, bibleName: label, bibleVname: nullish(text), bookName: label }),
    { bibleId: '', bibleName: '', bookName: '' },
  ),
  /** One text per verse; sent only when the playlist is requested individually. */
  verseText: nullish(v.array(label)),
  itemTimestamps: nullish(dictionary(number)),
  hasAudio: optional(flag),
})
export type WirePlaylistItem = Infer<typeof playlistItemSchema>

export interface PlaylistItem extends Omit<WirePlaylistItem, 'id'> {
  id: string
  verses: number
  completed: boolean
  /** On a plan's item: the whole second at which the listener left it. */
  elapsedTime?: number
  /** Set by the player when the platform has no recording. A reload removes it, to ask once more. */
  lacksRecording?: true
}

/** A passage that the service does not hold yet, or that has no counterpart in a translation. */
export const candidateItemSchema = record({
  ...v.partial(v.object(playlistItemSchema.entries)).entries,
  ...passageSchema.entries,
  id: optional(v.union([v.number(), key])),
})
export type CandidateItem = Infer<typeof candidateItemSchema>

/** A passage to be added to a playlist. Without verses it is the whole chapter. */
export type NewItem = Omit<CandidateItem, 'verseStart' | 'verseEnd'> &
  Record<'verseStart' | 'verseEnd', number | null>

/** The text of one item as the service sends it and the downloads keep it. */
export const playlistItemTextSchema = record({
  text: v.nullable(v.array(label)),
  timestamps: or(v.nullable(dictionary(number)), null),
})
export type PlaylistItemText = Infer<typeof playlistItemTextSchema>

export const playlistSchema = record({
  id: number,
  name: label,
  /** The playlist of a plan day, and one found by a search, come without their author. */
  user: optional(authorSchema),
  items: wholeList(playlistItemSchema),
  verses: optional(number),
  /** Seconds. */
  totalDuration: optional(number),
  thumbnail: nullish(text),
  following: optional(flag),
  featured: optional(flag),
  /** A temporary playlist, hidden from the lists until it is saved. */
  draft: optional(flag),
  /** The bonus link of a plan day. */
  externalContent: nullish(text),
  createdAt: optional(text),
  updatedAt: optional(text),
})
export type WirePlaylist = Infer<typeof playlistSchema>

export interface PlaylistDownload {
  downloading?: boolean
  downloaded?: boolean
  /** Share of the items' files that are on the device, 0 to 1. */
  downloadProgress?: number
}

export interface Playlist extends Omit<WirePlaylist, 'id' | 'items'> {
  id: string
  items: PlaylistItem[]
  verses: number
  /** On a draft: every passage that was requested, also those without media. */
  temporaryItems?: CandidateItem[]
  /** While a new order is being sent: the items to roll back to if it fails. */
  oldItems?: PlaylistItem[]
  state: ItemState & { following: boolean; saving: boolean }
}
