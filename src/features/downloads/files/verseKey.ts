import type { VerseRange } from '@/core/records/download'

/** Names a downloaded verse range within its Bible: "3JHN16to18". */
export const verseKey = ({ chapter, bookId, verseStart, verseEnd }: Omit<VerseRange, 'bibleId'>) =>
  `${chapter}${bookId}${verseStart}to${verseEnd}`
