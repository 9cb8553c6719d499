import { navigateOrReturn } from '@/core/navigationRef'
import type { ChapterPlace } from '@/core/records/bible'
import { Routes } from '@/core/routes'
import type { AppThunk } from '@/core/thunkUtils'
import { setDetailBible, type tryDetailBible } from '@/features/bible/locationActions'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

import { selectVerse } from '../chapter/verseActions'
import { playerReset } from '../playerActions'
import { getIsBibleMode } from '../playerSelectors'

/** Rows and search results pass their numbers as strings, and sometimes omit a part. */
export interface ChapterTarget {
  bibleId?: string | null
  bookId?: string | null
  chapter?: number | string | null
}

export interface VerseTarget extends ChapterTarget {
  verse?: number | string | null
}

/** Moves the reader's place, and the player with it: to the verse, if there is one. */
export const moveReaderTo =
  (
    { bibleId, bookId, chapter, verse }: ChapterPlace & { verse?: number },
    move: typeof setDetailBible | typeof tryDetailBible = setDetailBible,
  ): AppThunk =>
  (dispatch, getState) => {
    dispatch(move({ bibleId, bookId, chapter, verse }))
    if (!getIsBibleMode(getState())) dispatch(playerReset())
    if (!verse) return
    dispatch(selectVerse(verse))
    dispatch(updateAppSettingsAction({ allowVerseNavigation: true }))
  }

export const showReader = (verse: number) => navigateOrReturn(Routes.CHAPTER_DETAIL, { verse })

/** Opens the reader at a verse. */
export const openVerse =
  ({ bibleId, bookId, ...numbers }: VerseTarget): AppThunk =>
  (dispatch) => {
    const chapter = Number(numbers.chapter)
    const verse = Number(numbers.verse)
    if (!bibleId || !bookId || !chapter || !verse) return

    dispatch(moveReaderTo({ bibleId, bookId, chapter, verse }))
    showReader(verse)
  }
