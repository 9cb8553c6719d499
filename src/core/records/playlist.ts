import type { ItemState } from '@/core/loadState'
import type { Author } from './user'

export interface Passage {
  bookId: string
  chapterStart: number
  chapterEnd: number
  verseStart: number
  verseEnd: number
}

/** Seconds by verse number, counted from the start of what the item plays. */
export type ItemTimestamps = Record<string, number>

export interface WirePlaylistItem extends Passage {
  id: number
  /** Its suffix gives the item's kind, and letters 4 to 6 the version. */
  filesetId: string
  bibleId: string
  fullChapter: boolean
  verses?: number
  /** Seconds. */
  duration: number
  completed?: boolean
  metadata: { bibleId: string; bibleName: string; bibleVname?: string | null; bookName: string }
  /** One text per verse; sent only when the playlist is requested individually. */
  verseText?: string[] | null
  itemTimestamps?: ItemTimestamps | null
  hasAudio?: boolean
}

export interface PlaylistItem extends Omit<WirePlaylistItem, 'id'> {
  id: string
  verses: number
  completed: boolean
  downloaded?: boolean
  state: { deleting?: boolean }
}

/** A passage that the service does not hold yet, or that has no counterpart in a translation. */
export interface CandidateItem
  extends Passage, Partial<Omit<WirePlaylistItem, keyof Passage | 'id'>> {
  id?: number | string
}

/** The text of one item as the service sends it and the downloads keep it. */
export interface PlaylistItemText {
  text: string[] | null
  timestamps: ItemTimestamps | null
}

export interface WirePlaylist {
  id: number
  name: string
  /** The playlist of a plan day, and one found by a search, come without their author. */
  user?: Author
  items?: WirePlaylistItem[]
  verses?: number
  /** Seconds. */
  totalDuration?: number
  thumbnail?: string | null
  following?: boolean
  featured?: boolean
  /** A temporary playlist, hidden from the lists until it is saved. */
  draft?: boolean
  /** The bonus link of a plan day. */
  externalContent?: string | null
  createdAt?: string
  updatedAt?: string
}

export interface PlaylistDownload {
  downloading?: boolean
  downloaded?: boolean
  /** Share of the items that are on the device, 0 to 1. */
  downloadProgress?: number
}

export interface Playlist extends Omit<WirePlaylist, 'id' | 'items'>, PlaylistDownload {
  id: string
  items: PlaylistItem[]
  verses: number
  /** On a draft: every passage that was requested, also those without media. */
  temporaryItems?: CandidateItem[]
  /** While an update is pending: the items to roll back to if it fails. */
  oldItems?: PlaylistItem[]
  state: ItemState & { following: boolean; saving: boolean }
}
