import type { VerseRange } from '@/core/records/download'

/** Names a downloaded verse range within its Bible: "3JHN16to18". */
export const verseKey = ({ chapter, bookId, verseStart, verseEnd }: Omit<VerseRange, 'bibleId'>) =>
  `${chapter}${bookId}${verseStart}to${verseEnd}`

/** The passage that a key names; undefined if it is of another book. */
export function extractVerseInfos(key: string, bookId: string) {
  const [chapter = '', verses = ''] = key.split(bookId)
  const [, verseStart, verseEnd] = /^(\d+)to(\d+)$/.exec(verses) ?? []
  if (!/^\d+$/.test(chapter) || !verseStart) return undefined
  return { bookId, chapter: +chapter, verseStart: +verseStart, verseEnd: Number(verseEnd) }
}
