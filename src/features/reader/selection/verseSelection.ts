import type { WireHighlight } from '@/core/records/annotation'
import type { BookPlace } from '@/core/records/bible'
import type { WireVerse } from '@/core/records/chapter'
import { compareAge } from '@/features/annotations/annotationRecords'

/** Includes both ends. 0 and 0 when nothing is selected. */
export interface SelectedRange {
  verseStart: number
  verseEnd: number
}

/** A selection names its chapter `chapterStart`, as the playlist item made from it does. */
export interface SelectionPlace extends BookPlace {
  chapterStart: number
  bookName: string
}

export interface VerseSelection extends SelectionPlace, SelectedRange {
  verseText: string
}

export const NO_VERSES: SelectedRange = { verseStart: 0, verseEnd: 0 }

export const covers = ({ verseStart, verseEnd }: SelectedRange, verse: number) =>
  verseStart <= verse && verse <= verseEnd

/** A tap below the range extends it, one on an end shortens it, one inside clears it. */
export function getRangeAfterPress(range: SelectedRange, verse: number): SelectedRange {
  const { verseStart, verseEnd } = range
  if (!verseStart || verse < verseStart - 1) return { verseStart: verse, verseEnd: verse }
  if (verse < verseStart) return { verseStart: verse, verseEnd }
  if (verse > verseEnd) return { verseStart, verseEnd: verse }
  if (verseStart === verseEnd) return NO_VERSES
  if (verse === verseEnd) return { verseStart, verseEnd: verseEnd - 1 }
  if (verse === verseStart) return { verseStart: verseStart + 1, verseEnd }
  return NO_VERSES
}

/** The highlight that the verse shows: the newest where several overlap. */
export const findHighlight = <Highlight extends SelectedRange & Pick<WireHighlight, 'id'>>(
  highlights: Highlight[],
  verse: number,
) =>
  highlights
    .filter((range) => covers(range, verse))
    .sort(compareAge)
    .at(-1)

export const getSelectedText = (verses: WireVerse[], range: SelectedRange) =>
  verses
    .filter(({ verseStart }) => range.verseStart > 0 && covers(range, verseStart))
    .map(({ verseText }) => verseText)
    .join(' ')
    .trim()

/** The bookmarks of the selection's first verse. There can be two, made on two devices. */
export const findBookmarks = <Bookmark extends { verse: number }>(
  bookmarks: Bookmark[],
  { verseStart }: SelectedRange,
) => bookmarks.filter(({ verse }) => verse === verseStart)

/** The selection's own note, else one that begins or ends where it does. A verse in between gets its own. */
export function findNote<Note extends SelectedRange>(notes: Note[], selection: SelectedRange) {
  const { verseStart, verseEnd } = selection
  return (
    notes.find((note) => note.verseStart === verseStart && note.verseEnd === verseEnd) ??
    notes.find((note) => note.verseStart === verseStart || note.verseEnd === verseEnd)
  )
}
