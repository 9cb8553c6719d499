import type { FilmVerses } from '@/core/records/film'

/** Only the ends count: 5 and 9 give "5-9". */
export function formatJesusFilmChapters(verses: number[]): FilmVerses {
  const first = verses[0]
  const last = verses.at(-1)
  return first === last ? (first ?? '') : `${first}-${last}`
}
