import type { AudioTrack } from '@/platform/audio/types'

import type { Plan } from './plan'
import type { PlaylistItem } from './playlist'

type ItemFields = Omit<PlaylistItem, 'id' | 'duration' | 'verseText' | 'itemTimestamps'>

/** The track of a playlist or plan item also carries the item's own fields, except for its text. */
export interface PlayerTrack extends AudioTrack, Partial<ItemFields> {
  /** "bibleId-bookId-chapter" for a chapter, else the item's id. */
  id: string
  /** Where to resume, in whole seconds. */
  elapsedTime: number
  plan?: Pick<Plan, 'id' | 'startDate'> | false
  planPlaylistId?: string | false
}

/** Empty while the player is on no track. */
export interface CurrentTrack extends Partial<PlayerTrack> {
  /** The place in the queue; -1 when the queue does not hold the track. */
  index?: number
}

/** The request that started a playlist or plan day, kept to build its queue again. */
export interface SkipData {
  playlistId?: string | null
  planId?: string | null
  planPlaylistId?: string | null
  playlistItem?: { id: string }
}
