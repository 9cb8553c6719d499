/*
 * Lists Bible passages as places to look up, each with translation keys for its reference and for
 * a substitute wording. Book, chapter and verse locate the text in whichever Bible is chosen, and
 * the two keys depend only on the interface language. The data are constant and hold no verse text
 * themselves.
 */
import type { TextKey } from '@/i18n/translate'

export type FollowJesusVerse = {
  /** The reference. */
  name: TextKey
  /** The wording to show when the chosen Bible lacks the verse. */
  defaultText: TextKey
  /**
   * Three characters in capitals; a numbered book starts with its digit, as in "2PE" or "1CO".
   */
  bookId: string
  /**
   * Book and chapter do not identify an entry: Romans 3 and Romans 10 each occur twice, with
   * different verses.
   */
  chapter: number
  /** One verse, or two as "27 & 28". */
  verse: number | string
}

/**
 * The passages do not follow the order of the Bible, so sorting them by book would change the
 * sequence. Where `verse` is text, it has to be split before it is used as a number: `Number('27 &
 * 28')` is NaN, and `parseInt` would give 27 and lose the second verse.
 */
export const followJesusVerses: readonly FollowJesusVerse[] = [
  {
    name: 'twoPeterThreeEighteen',
    defaultText: 'butGrowInTheGrace',
    bookId: '2PE',
    chapter: 3,
    verse: 18,
  },
  {
    name: 'romansTenThirteen',
    defaultText: 'forEveryoneWhoCalls',
    bookId: 'ROM',
    chapter: 10,
    verse: 13,
  },
  {
    name: 'johnFiveTwentyFour',
    defaultText: 'trulyTrulyISay',
    bookId: 'JHN',
    chapter: 5,
    verse: 24,
  },
  {
    name: 'johnTwentyThirtyOne',
    defaultText: 'butTheseAreWritten',
    bookId: 'JHN',
    chapter: 20,
    verse: 31,
  },
  {
    name: 'johnThreeSixteen',
    defaultText: 'forGodSoLovedTheWorld',
    bookId: 'JHN',
    chapter: 3,
    verse: 16,
  },
  {
    name: 'romansFiveEight',
    defaultText: 'butGodShowsHisLovefor',
    bookId: 'ROM',
    chapter: 5,
    verse: 8,
  },
  {
    name: 'johnTenTwentySevenTwentyEight',
    defaultText: 'mySheepHearMyVoice',
    bookId: 'JHN',
    chapter: 10,
    verse: '27 & 28',
  },
  { name: 'romansThreeTen', defaultText: 'asItIsWritten', bookId: 'ROM', chapter: 3, verse: 10 },
  {
    name: 'romansThreeTwentyThree',
    defaultText: 'forAllHaveSinnedAndFall',
    bookId: 'ROM',
    chapter: 3,
    verse: 23,
  },
  {
    name: 'romansSixTwentyThree',
    defaultText: 'forTheWagesOfSin',
    bookId: 'ROM',
    chapter: 6,
    verse: 23,
  },
  {
    name: 'oneCorinthiansFifteen',
    defaultText: 'forIDeliveredToYou',
    bookId: '1CO',
    chapter: 15,
    verse: '3 & 4',
  },
  {
    name: 'ephesiansTwoEighthNine',
    defaultText: 'forByGraceYouHaveBeenSaved',
    bookId: 'EPH',
    chapter: 2,
    verse: '8 & 9',
  },
  {
    name: 'romansTenNine',
    defaultText: 'becauseIfYouConfess',
    bookId: 'ROM',
    chapter: 10,
    verse: 9,
  },
  { name: 'oneJohnOneNine', defaultText: 'ifWeConfessOurSin', bookId: '1JN', chapter: 1, verse: 9 },
  {
    name: 'revelationThreeTwenty',
    defaultText: 'beholdIStandAtTheDoor',
    bookId: 'REV',
    chapter: 3,
    verse: 20,
  },
  {
    name: 'markOneFifteen',
    defaultText: 'andSayingTheTimeIsFulfilled',
    bookId: 'MRK',
    chapter: 1,
    verse: 15,
  },
  {
    name: 'johnOneTwelve',
    defaultText: 'butToAllWhoDidReceiveHim',
    bookId: 'JHN',
    chapter: 1,
    verse: 12,
  },
]
