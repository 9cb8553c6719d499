import * as v from 'valibot'

import { key, label, list, nullish, number, record, text, type Infer } from './lenient'

/** A verse that the decision pages quote, in the words of one Bible. */
export const followJesusVerseSchema = record({
  bookId: key,
  chapter: v.union([v.number(), key]),
  verseStart: number,
  /** Set only for a pair of verses. */
  verseEnd: nullish(number),
  text: list(record({ verseText: text, bookNameAlt: label })),
})
export type FollowJesusVerseRecord = Infer<typeof followJesusVerseSchema>

/** Both texts are empty until the user has decided. */
export interface DecisionRecord {
  name: string
  /** "MM/dd/yyyy"; the service may also send "yyyy-MM-dd". */
  date: string
}
