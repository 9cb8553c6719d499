/*
 * Deletes downloads at four levels: a passage, a chapter, a book or a whole Bible. Chapters and
 * books also cover the separately downloaded passages inside them, by dispatching `deleteVerse`
 * for each one. The actions reach several slices, so the records, the queued recordings and the
 * opened chapter files are cleared together. The returned promise covers the file removals.
 */
import { action } from '@/core/actions'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { VerseRange } from '@/core/records/download'
import type { AppThunk } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'

import { downloadPaths } from './files/downloadPaths'
import {
  getRemovableBibleFolders,
  getRemovableBookFolders,
  isDownloadedByOthers,
  removeFiles,
} from './files/removeFiles'
import { extractVerseInfos } from './files/verseKey'

// Each clears the current user's records and queue items at once, and then removes the files
// that no other user holds.

type Deletion = AppThunk<Promise<void>>

/**
 * Finds the stored passages of a book by parsing the verse keys of its Bible. Keys that do not
 * parse for this book yield an empty list, which `flatMap` drops.
 */
const getPassages = ({ downloads }: RootState, { bibleId, bookId }: BookPlace) =>
  Object.keys(downloads.verses[bibleId] ?? {}).flatMap((key) => {
    const passage = extractVerseInfos(key, bookId)
    return passage ? { ...passage, bibleId } : []
  })

export const deleteVerse =
  (range: VerseRange): Deletion =>
  (dispatch) => {
    dispatch(action('DOWNLOADED_VERSE_DELETE', range))
    return removeFiles(() => [downloadPaths.verseAudio(range), downloadPaths.verseText(range)])
  }

export const deleteChapter =
  (place: ChapterPlace): Deletion =>
  async (dispatch, getState) => {
    // Collected before the dispatches, so the list does not depend on what the reducers remove.
    const passages = getPassages(getState(), place).filter((at) => at.chapter === place.chapter)
    dispatch(action('DOWNLOADED_CHAPTER_DELETE', place))
    dispatch(action('DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS', place))
    // Read from the state after the current user's record was cleared. When true, it takes the
    // place of the removal in `Promise.all`, which accepts plain values.
    const isShared = isDownloadedByOthers(getState(), place)
    await Promise.all([
      ...passages.map((range) => dispatch(deleteVerse(range))),
      isShared || removeFiles(() => [downloadPaths.chapter(place)]),
    ])
  }

export const deleteBook =
  (place: BookPlace): Deletion =>
  async (dispatch, getState) => {
    dispatch(action('DOWNLOADED_BOOK_DELETE', place))
    dispatch(action('DELETE_BOOK_FROM_DOWNLOADED_CHAPTERS', place))
    // The folders are given as a function, so they are worked out from the state at the time
    // `removeFiles` calls it.
    await Promise.all([
      ...getPassages(getState(), place).map((range) => dispatch(deleteVerse(range))),
      removeFiles(() => getRemovableBookFolders(getState(), place)),
    ])
  }

export const deleteBible =
  (bibleId: string): Deletion =>
  async (dispatch, getState) => {
    // One action covers all passages of the Bible, so `deleteVerse` is not needed for each.
    dispatch(action('DOWNLOADED_VERSE_DELETE_ALL', { bibleId }))
    dispatch(action('DOWNLOADED_BIBLE_DELETE', { bibleId }))
    dispatch(action('DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS', { bibleId }))
    await removeFiles(() => getRemovableBibleFolders(getState(), bibleId))
  }
