import { BASE_DOWNLOADS_PATH, OLD_BASE_DOWNLOADS_PATH } from '@/core/constants'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { VerseRange } from '@/core/records/download'

import { verseKey } from './verseKey'

const ID = /^\w+$/
const FILE_NAME = /^\w[\w .-]*$/

function checked(name: string, pattern: RegExp) {
  // Names also come from stored files and responses, where the types guarantee nothing.
  if (typeof name === 'string' && pattern.test(name)) return name
  throw new Error(`Not a name inside the downloads folder: "${name}"`)
}

function decimal(value: number) {
  if (Number.isSafeInteger(value) && value >= 0) return String(value)
  throw new Error(`Not a chapter or verse number: "${value}"`)
}

/** An empty id would resolve to the parent folder, and a deletion would remove everything in it. */
function buildPath(folders: string[], file?: string, root = BASE_DOWNLOADS_PATH) {
  const names = folders.map((folder) => checked(folder, ID))
  return [root, ...names, file === undefined ? '' : checked(file, FILE_NAME)].join('/')
}

const chapterFolders = (place: ChapterPlace) => [
  place.bibleId,
  place.bookId,
  decimal(place.chapter),
]

function verseFile(range: VerseRange, extension: string) {
  for (const number of [range.chapter, range.verseStart, range.verseEnd]) decimal(number)
  return buildPath([range.bibleId, range.bookId, 'verses'], `${verseKey(range)}.${extension}`)
}

/**
 * Every path below the downloads folder, relative to the documents folder. A folder's ends in "/".
 * Each throws for an id, number or name that could lead anywhere else.
 */
export const downloadPaths = {
  bible: (bibleId: string) => buildPath([bibleId]),
  book: ({ bibleId, bookId }: BookPlace) => buildPath([bibleId, bookId]),
  chapter: (place: ChapterPlace) => buildPath(chapterFolders(place)),
  contents: (place: ChapterPlace) => buildPath(chapterFolders(place), 'contents.json'),
  /** Chapters migrated from the app's first version keep their audio file's own name. */
  audio: (place: ChapterPlace, name = 'audio.mp3') => buildPath(chapterFolders(place), name),
  verseAudio: (range: VerseRange) => verseFile(range, 'mp3'),
  verseText: (range: VerseRange) => verseFile(range, 'json'),
  logo: (bibleId: string, name: string) => buildPath([bibleId, 'copyrights', 'logos'], name),
  /** A chapter's file in the older tree, which is read and never written. */
  oldFile: (place: ChapterPlace, name = 'contents.json') =>
    buildPath(chapterFolders(place), name, OLD_BASE_DOWNLOADS_PATH),
  /** Where the app's first version kept a recording. */
  v0Audio: (bibleId: string, name: string) => buildPath([bibleId], name, 'audios'),
}
