import { fail } from '../http/httpError'
import { sampleBibles } from '../samples/bibles'
import { gospelClips } from '../samples/films'
import { isVideo, type Fileset } from './filesets'
import type { Book } from './scripture'

export interface Bible {
  id: string
  name: string
  iso: string
  books: () => Book[]
  filesets: Fileset[]
  alphabet?: { name: string; direction: 'ltr' | 'rtl'; script: string }
  downloadable?: boolean
  /** Its audio has no verse timestamps. */
  untimed?: boolean
  /** Its chapters name their book as `['Juan']`. */
  bracketedNames?: boolean
}

/** A fileset with the Bible it belongs to. */
export interface Source {
  bible: Bible
  fileset: Fileset
}

export interface Chapter extends Source {
  book: Book
  number: number
  verses: string[]
}

const sources = new Map(
  sampleBibles.flatMap((bible) =>
    bible.filesets.map((fileset) => [fileset.id, { bible, fileset }] as const),
  ),
)

export const findBible = (id: string | undefined) => sampleBibles.find((bible) => bible.id === id)

export const getBible = (id: string | undefined) => findBible(id) ?? fail(404, 'No such Bible.')

export const findSource = (filesetId: string): Source | undefined => sources.get(filesetId)

export const getSource = (filesetId: string) =>
  findSource(filesetId) ?? fail(404, 'No such fileset.')

export const findBook = (bible: Bible, id: string) => bible.books().find((book) => book.id === id)

export const hasPlainText = (bible: Bible) =>
  bible.filesets.some(({ type }) => type === 'text_plain')

const covers = (fileset: Fileset, book: Book) =>
  isVideo(fileset)
    ? gospelClips[fileset.id]?.some((clip) => clip.book === book.id && clip.picture)
    : fileset.size === 'C' || fileset.size === book.testament

export const filesetsOf = (bible: Bible, book: Book) =>
  bible.filesets.filter((fileset) => covers(fileset, book))

/** The chapter, if that fileset holds it. */
export function findChapter(
  filesetId: string,
  bookId: string,
  number: number,
): Chapter | undefined {
  const source = findSource(filesetId)
  const book = source && findBook(source.bible, bookId)
  const verses = book?.chapters[number - 1]
  return source && book && verses?.length && covers(source.fileset, book)
    ? { ...source, book, number, verses }
    : undefined
}

export const verseRecords = (book: Book, chapter: number, bookName = book.name) =>
  (book.chapters[chapter - 1] ?? [])
    .map((text, n) => ({
      book_id: book.id,
      book_name: bookName,
      book_name_alt: book.name,
      chapter,
      chapter_alt: String(chapter),
      verse_start: n + 1,
      verse_end: n + 1,
      verse_text: text,
    }))
    .filter((verse) => verse.verse_text)
