import type { FilmBook, FilmVerses, JesusFilmClip, WireFilmChapters } from '@/core/records/film'
import { capitalize } from '@/core/utils/text'

/** The film's own book names, in upper case, and their standard ids. */
const filmBookIds: Record<string, string> = {
  ACTS: 'ACT',
  GEN: 'GEN',
  LUKE: 'LUK',
  LUK: 'LUK',
  MARK: 'MRK',
  MRK: 'MRK',
  JOHN: 'JHN',
  JHN: 'JHN',
  MATT: 'MAT',
  MAT: 'MAT',
  ISA: 'ISA',
  EXOD: 'EXO',
  EXO: 'EXO',
}

/** Only the ends count: 5 and 9 give "5-9". */
function formatVerses(verses: number[]): FilmVerses {
  const first = verses[0]
  const last = verses.at(-1)
  return first === last ? (first ?? '') : `${first}-${last}`
}

function toFilmBook(name: string, chapters: Record<string, number[]>): FilmBook {
  return {
    id: filmBookIds[name.toUpperCase()] ?? name,
    bookName: capitalize(name),
    chapters: Object.entries(chapters).map(([chapter, verses]) => ({
      chapter,
      verses: formatVerses(verses),
    })),
  }
}

/** One clip for each segment of the JESUS film, with the passages that it covers. */
export function initialChaptersState({ verses = {}, meta }: WireFilmChapters): JesusFilmClip[] {
  return Object.entries(verses).map(([segmentId, books]) => {
    const { fileName = '', ...segment } = meta?.[segmentId] ?? {}
    return {
      ...segment,
      path: fileName,
      books: Object.entries(books).map(([name, chapters]) => toFilmBook(name, chapters)),
    }
  })
}
