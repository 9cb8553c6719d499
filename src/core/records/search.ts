import type { FileSetTypes } from '@/core/appTypes'
import { bookmarkSchema, highlightSchema, noteSchema } from './annotation'
import { verseSchema, type WireVerse } from './chapter'
import { pageMetaSchema } from './page'
import { planSchema } from './plan'
import { playlistSchema } from './playlist'
import { key, list, openEnum, optional, record, text, type Infer } from './lenient'

/** The services name a fileset's kind and coverage in either of two ways. */
const searchAudioFilesetSchema = record({
  id: key,
  assetId: optional(text),
  type: optional(openEnum<FileSetTypes>()),
  setTypeCode: optional(openEnum<FileSetTypes>()),
  size: optional(text),
  setSizeCode: optional(text),
})
export type SearchAudioFileset = Infer<typeof searchAudioFilesetSchema>

export const verseSearchSchema = record({
  audioFilesets: optional(list(searchAudioFilesetSchema)),
  verses: record({
    data: list(record({ ...verseSchema.entries, bookId: key })),
    meta: record({ pagination: pageMetaSchema }),
  }),
})
export type WireVerseSearch = Infer<typeof verseSearchSchema>

/** `filesetId` and `hasAudio` are known once the media check has returned. */
export interface VerseResult extends WireVerse {
  filesetId?: string
  hasAudio?: boolean
}

export const librarySearchSchema = record({
  bookmarks: optional(list(bookmarkSchema)),
  highlights: optional(list(highlightSchema)),
  notes: optional(list(noteSchema)),
  plans: optional(list(planSchema)),
  playlists: optional(list(playlistSchema)),
})
export type WireLibrarySearch = Infer<typeof librarySearchSchema>
