import type { Book, ChapterPlace } from '@/core/records/bible'
import type { WireVerse } from '@/core/records/chapter'
import { log } from '@/core/utils/log'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { getBookDownload } from '@/features/downloads/downloadSelectors'
import { readChapterFile } from '@/features/downloads/files/readChapterFile'
import type { RootState } from '@/store/rootState'

import type { BookResult } from '../searchSlice'

interface LocalSearch {
  query: string
  bibleId: string
  /** The books to search, in the order of the results. */
  books: Book[]
}

export function matchBookNames({ query, books }: LocalSearch): BookResult[] {
  const plainQuery = removeAccents(query)
  return books
    .filter(({ name }) => sanitizedMatch(name, plainQuery))
    .map(({ bookId, name }) => ({ bookId, name }))
}

async function readVerses(place: ChapterPlace): Promise<WireVerse[]> {
  try {
    const { textChapter } = await readChapterFile(place)
    return textChapter?.text.verses ?? []
  } catch (error) {
    // One damaged file must not hide what the others hold.
    log('Chapter not searched', error)
    return []
  }
}

/** The verses that contain the text, among the chapters that the current user has downloaded. */
export async function searchLocalBible(state: RootState, { query, bibleId, books }: LocalSearch) {
  const plainQuery = removeAccents(query)
  const search = async (place: ChapterPlace) =>
    (await readVerses(place)).filter(({ verseText }) => sanitizedMatch(verseText, plainQuery))

  const found: WireVerse[][] = []
  // Book by book, so that a whole Bible's files are never open at once.
  for (const { bookId } of books) {
    const places = Object.entries(getBookDownload(state, bibleId, bookId)?.chapters ?? {})
      .filter(([, { downloaded }]) => downloaded)
      .map(([chapter]) => ({ bibleId, bookId, chapter: Number(chapter) }))
    found.push(...(await Promise.all(places.map(search))))
  }
  return found.flat()
}
