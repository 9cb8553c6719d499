/** A verse that the decision pages quote, in the words of one Bible. */
export interface FollowJesusVerseRecord {
  bookId: string
  chapter: number | string
  verseStart: number
  /** Set only for a pair of verses. */
  verseEnd?: number | null
  text: { verseText: string; bookNameAlt: string }[]
}

/** Both texts are empty until the user has decided. */
export interface DecisionRecord {
  name: string
  /** "MM/dd/yyyy"; the service may also send "yyyy-MM-dd". */
  date: string
}
