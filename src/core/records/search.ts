import type { FileSetTypes } from '@/core/appTypes'
import type { PageMeta } from '@/core/loadState'
import type { WireBookmark, WireHighlight, WireNote } from './annotation'
import type { WireVerse } from './chapter'
import type { WirePlan } from './plan'
import type { WirePlaylist } from './playlist'

/** The services name a fileset's kind and coverage in either of two ways. */
export interface SearchAudioFileset {
  id: string
  assetId?: string
  type?: FileSetTypes
  setTypeCode?: FileSetTypes
  size?: string
  setSizeCode?: string
}

export interface WireVerseSearch {
  audioFilesets?: SearchAudioFileset[]
  verses: { data: WireVerse[]; meta: { pagination: PageMeta } }
}

/** `filesetId` and `hasAudio` are known once the media check has returned. */
export interface VerseResult extends WireVerse {
  filesetId?: string
  hasAudio?: boolean
}

export interface WireLibrarySearch {
  bookmarks?: WireBookmark[]
  highlights?: WireHighlight[]
  notes?: WireNote[]
  plans?: WirePlan[]
  playlists?: WirePlaylist[]
}
