import type { Book } from '@/core/records/bible'
import type { WireVerse } from '@/core/records/chapter'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { getBookDownload, getOpenedChapter } from '@/features/downloads/downloadSelectors'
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

function getLoadedVerses(state: RootState, bibleId: string, { bookId }: Book) {
  const download = getBookDownload(state, bibleId, bookId)
  return Object.keys(download?.chapters ?? {}).flatMap((chapter): WireVerse[] => {
    const file = getOpenedChapter(state, { bibleId, bookId, chapter: Number(chapter) })
    if (!file) return []
    return ('text' in file ? file.text : file.textChapter?.text)?.verses ?? []
  })
}

/** The verses that contain the text, among the chapters in the store. No file is read for it. */
export function searchLocalBible(state: RootState, { query, bibleId, books }: LocalSearch) {
  const plainQuery = removeAccents(query)
  return books
    .flatMap((book) => getLoadedVerses(state, bibleId, book))
    .filter(({ verseText }) => sanitizedMatch(verseText, plainQuery))
}
