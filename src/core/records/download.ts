import type { TestamentTypes } from '@/core/appTypes'

import type { ChapterAnnotations } from './annotation'
import type { Bible, Book, BookOrders, BookPlace, ChapterPlace } from './bible'
import type { AudioKind, ChapterAudioFile, ChapterText, VerseTimestamp } from './chapter'
import type { Copyright } from './copyright'

export interface VerseRange extends ChapterPlace {
  verseStart: number
  verseEnd: number
}

export interface BookDownloadItem extends BookPlace {
  type: 'book'
  bookTestament: TestamentTypes
  dramaticReading: boolean
}

export interface ChapterDownloadItem extends Omit<BookDownloadItem, 'type'> {
  type: 'chapter'
  chapter: number
}

export interface VerseDownloadItem extends BookPlace {
  type: 'verse'
  /** The playlist item's id. */
  id: string
  filesetId: string
  chapter: number
  verseStart: number
  verseEnd: number
}

interface CopyrightDownloadItem {
  type: 'copyright'
  bibleId: string
}

export type DownloadItem =
  BookDownloadItem | ChapterDownloadItem | VerseDownloadItem | CopyrightDownloadItem

/** `isPaused` while the user has paused its Bible. */
export type AudioDownloadItem = (ChapterDownloadItem | VerseDownloadItem) & { isPaused?: boolean }

export interface DownloadProgress {
  downloaded: boolean
  downloading: boolean
  /** 0 to 1, counted in chapters. */
  percentageDownloaded: number
}

export interface ChapterDownloadState extends DownloadProgress {
  annotations?: ChapterAnnotations
  /** Its text is there, but its recording was lost on the way. The next request fetches it. */
  lacksAudio?: boolean
}

/** Carries the catalogue's fields as far as they were known when the download began. */
export interface BookDownloadState extends DownloadProgress, Partial<Omit<Book, 'chapters'>> {
  /** By chapter number. */
  chapters: Record<string, ChapterDownloadState>
}

/** What the offline screens need to know of a Bible without the catalogue. */
type DownloadedBibleMeta = Pick<
  Bible,
  | 'id'
  | 'abbr'
  | 'name'
  | 'vname'
  | 'language'
  | 'iso'
  | 'alphabet'
  | 'books'
  | 'hasAudio'
  | 'hasText'
  | 'hasVideo'
  | 'hasFilesets'
>

export interface BibleDownloadState extends DownloadProgress {
  meta: DownloadedBibleMeta
  books: BookOrders & { byId: Record<string, BookDownloadState> }
  resumeDownload: boolean
  copyrightsDownloaded: boolean
  copyrights?: Copyright[]
  state: { downloadedAt: number }
}

/** A Bible as the lists of downloads show it. */
export type DownloadedBible = DownloadedBibleMeta &
  DownloadProgress &
  Pick<BibleDownloadState, 'state'>

export interface VerseDownloadState {
  /** The text file is written. */
  text?: boolean
  /** False until the recording is written or known not to exist. Older records do not say. */
  audio?: boolean
}

/** A chapter's `contents.json`. Text, audio and annotations arrive one by one, in any order. */
export interface DownloadedChapter extends Partial<ChapterAnnotations> {
  /** The chapter number; files on devices hold it as a number or as a string. */
  id?: number | string
  chapterId?: number | string
  bibleId?: string
  bookId?: string
  /** The id of the user whose bookmarks, highlights and notes the file holds. */
  annotationsOwner?: number
  textChapter?: { text: Partial<ChapterText> }
  audioChapter?: Partial<Record<AudioKind, ChapterAudioFile>>
  /** Older files have a list for each kind of audio; an empty record if there are no timestamps. */
  timestamps?: VerseTimestamp[] | Partial<Record<AudioKind, VerseTimestamp[]>>
}

/** A chapter's file as it was read, with the paths of those recordings that are really there. */
export interface ChapterFileContents extends DownloadedChapter {
  audioFiles: Partial<Record<AudioKind, string>>
}
