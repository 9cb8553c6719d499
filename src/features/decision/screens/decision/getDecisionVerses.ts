import { followJesusVerses, type FollowJesusVerse } from '@/core/followJesusVerses'
import type { FollowJesusVerseRecord } from '@/core/records/decision'
import { translateText, type TextKey } from '@/i18n/translate'

import { sanitizeVerse } from './sanitizeVerse'

export type DecisionVerses = Map<TextKey, { verseText: string; nomenclature: string }>

const isRecordOf =
  (entry: FollowJesusVerse) =>
  ({ bookId, chapter, verseStart, verseEnd }: FollowJesusVerseRecord) =>
    bookId === entry.bookId &&
    String(chapter) === String(entry.chapter) &&
    String(entry.verse) === (verseEnd ? `${verseStart} & ${verseEnd}` : String(verseStart))

/** Each quoted verse by its name: in a Bible's words, or else in those of the interface texts. */
export function getDecisionVerses(records: FollowJesusVerseRecord[] = []): DecisionVerses {
  return new Map(
    followJesusVerses.map((entry) => {
      const pieces = records.find(isRecordOf(entry))?.text ?? []
      const text = pieces.map(({ verseText }) => verseText).join(' ')
      const bookName = pieces[0]?.bookNameAlt
      const verseText = sanitizeVerse(text.trim() || translateText(entry.defaultText))
      const nomenclature = bookName
        ? `${bookName} ${entry.chapter}:${entry.verse}`
        : translateText(entry.name)
      return [entry.name, { verseText, nomenclature }]
    }),
  )
}
