import type { Book } from '@/core/records/bible'
import type { WireVerse } from '@/core/records/chapter'
import type { ChapterPlace } from '@/core/records/download'
import { log } from '@/core/utils/log'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { getBookDownload, getOpenedChapter } from '@/features/downloads/downloadSelectors'
import { readChapterFile } from '@/features/downloads/readChapterFile'
import type { RootState } from '@/store/rootState'

import { parseReference } from './parseReference'
import type { BookResult } from './searchSlice'

interface LocalSearch {
  query: string
  bibleId: string
  /** The books to look into, in the order of the results. */
  books: Book[]
}

export function matchBookNames({ query, books }: LocalSearch): BookResult[] {
  const plainQuery = removeAccents(query)
  return books
    .filter(({ name }) => sanitizedMatch(name, plainQuery))
    .map(({ bookId, name }) => ({ bookId, name }))
}

/** Files that are read here stay out of the store, which would otherwise persist a whole Bible. */
async function readVerses(state: RootState, place: ChapterPlace): Promise<WireVerse[]> {
  try {
    const file = getOpenedChapter(state, place) ?? (await readChapterFile(place))
    return ('text' in file ? file.text : file.textChapter?.text)?.verses ?? []
  } catch (error) {
    // One damaged file must not hide what the others hold.
    log('Unreadable chapter', error)
    return []
  }
}

function getDownloadedChapters(state: RootState, bibleId: string, bookId: string) {
  return Object.entries(getBookDownload(state, bibleId, bookId)?.chapters ?? {})
    .filter(([, { downloaded }]) => downloaded)
    .map(([chapter]): ChapterPlace => ({ bibleId, bookId, chapter: Number(chapter) }))
}

const fold = (name: string) => removeAccents(name).toLowerCase()

/** The verses of the current user's downloaded chapters that a reference names or a text is in. */
export async function searchLocalBible(state: RootState, { query, bibleId, books }: LocalSearch) {
  const reference = parseReference(query)
  if (reference) {
    const book = books.find(({ name, id }) => [name, id].map(fold).includes(fold(reference.book)))
    const chapters = book ? getDownloadedChapters(state, bibleId, book.bookId) : []
    const place = chapters.find(({ chapter }) => chapter === Number(reference.chapter))
    const verses = place ? await readVerses(state, place) : []
    const wanted = Number(reference.verse)
    return verses.filter(
      ({ verseStart, verseEnd }) =>
        !wanted || (verseStart <= wanted && wanted <= (verseEnd ?? verseStart)),
    )
  }

  const plainQuery = removeAccents(query)
  const found: WireVerse[] = []
  // Book by book, so that a whole Bible is never open at once.
  for (const { bookId } of books) {
    const places = getDownloadedChapters(state, bibleId, bookId)
    const chapters = await Promise.all(places.map((place) => readVerses(state, place)))
    found.push(...chapters.flat().filter(({ verseText }) => sanitizedMatch(verseText, plainQuery)))
  }
  return found
}
