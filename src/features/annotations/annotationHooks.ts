/*
 * Gives a screen the bookmarks, highlights or notes of one chapter, online from the service and
 * offline from what the device holds. Each exported hook first calls useChapterQuery, which
 * decides whether to query and looks up the downloaded annotations, then passes its sources to
 * useChapterList. That picks the source, hides entries marked for deletion and, while online,
 * writes the visible list back to the offline copy. The copy is therefore filled by opening
 * chapters.
 */
import { skipToken } from '@reduxjs/toolkit/query'
import { useEffect, useMemo } from 'react'

import type { Action } from '@/core/actions'
import type { DeletionMark, WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import {
  getIsChapterDownloaded,
  getStoredAnnotations,
} from '@/features/downloads/downloadSelectors'
import type { ApiListResponse } from '@/services/requests'
import { useGetBookmarksQuery, useGetHighlightsQuery, useGetNotesQuery } from '@/services/rtkApi'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { isInChapter } from './annotationLists'
import { offlineBookmarksSaveAction } from './bookmarks/bookmarkActions'
import { isMarkedForDeletion } from './deletionMarks'
import { offlineHighlightsSaveAction } from './highlights/highlightActions'
import { offlineNotesSaveAction } from './notes/noteActions'

export type ChapterRequest = ChapterPlace & { userId: number | undefined }

function useChapterQuery({ userId, bibleId, bookId, chapter }: ChapterRequest) {
  const { isConnected } = useHasConnection()
  // Keeps one object per chapter. A new one on each render would rerun the effect in
  // useChapterList every time and save the copy again.
  const place = useMemo(() => ({ bibleId, bookId, chapter }), [bibleId, bookId, chapter])
  const canQuery = isConnected && userId !== undefined && bibleId
  // With skipToken no request is made: offline, without a user, or with an empty bibleId.
  const args = canQuery ? { userId, ...place } : skipToken
  const downloaded = useAppSelector((state) =>
    !isConnected && getIsChapterDownloaded(state, place)
      ? getStoredAnnotations(state, place)
      : undefined,
  )
  return { isConnected, place, args, downloaded } as const
}

interface Sources<Entry> {
  /**
   * currentData belongs to the current arguments only, whereas RTK Query's data would keep showing
   * the previous chapter while the next one loads.
   */
  query: { currentData?: ApiListResponse<Entry>; isFetching: boolean }
  /**
   * Holds entries of any chapter; useChapterList picks out those of the requested one.
   */
  offlineCopy: Entry[]
  /**
   * The annotations saved with the chapter's download; used when the offline copy has none for the
   * chapter.
   */
  downloaded?: Entry[]
  /**
   * Left out for notes, which pass no marks.
   */
  marks?: DeletionMark[]
  /**
   * Must be the same function on every render, because the saving effect depends on it.
   */
  saveCopy: (records: Entry[], place: ChapterPlace) => Action
}

/** Online the service's list, absent until it has arrived; offline the user's copy. */
function useChapterList<Entry extends WireBookmark | WireHighlight | WireNote>(
  { isConnected, place }: ReturnType<typeof useChapterQuery>,
  { query, offlineCopy, downloaded, marks, saveCopy }: Sources<Entry>,
) {
  const dispatch = useAppDispatch()
  const response = query.currentData?.data

  const offline = useMemo(() => {
    const copied = offlineCopy.filter((entry) => isInChapter(entry, place))
    // If the copy has one entry for the chapter and the download three, the one is shown; the two
    // are not merged. With neither, the result is an empty list, so offline the list is never
    // undefined.
    return copied.length === 0 && downloaded ? downloaded : copied
  }, [offlineCopy, downloaded, place])
  const source = isConnected ? response : offline
  // The memo keeps the same array until the source or the marks change, so the effect below does
  // not save on unrelated renders.
  const list = useMemo(
    () => source?.filter((entry) => !isMarkedForDeletion(entry, marks)),
    [source, marks],
  )

  // Otherwise what was deleted here would reappear as soon as the device goes offline.
  useEffect(() => {
    // An empty list is saved too, which clears the chapter's part of the copy, but a list that has
    // not arrived is not. Saving does not set off another save, since online the list comes from
    // the response and not from the copy.
    if (isConnected && list) dispatch(saveCopy(list, place))
  }, [dispatch, saveCopy, isConnected, place, list])

  // A refetch with a list already on screen does not count as loading.
  return [list, query.isFetching && !response] as const
}

export function useGetChapterBookmarks(request: ChapterRequest) {
  const chapter = useChapterQuery(request)
  const [bookmarks, bookmarksLoading] = useChapterList(chapter, {
    query: useGetBookmarksQuery(chapter.args),
    offlineCopy: useAppSelector((state) => state.bookmarks.offlineBookmarks),
    downloaded: chapter.downloaded?.bookmarks,
    marks: useAppSelector((state) => state.bookmarks.markedForDeletion),
    saveCopy: offlineBookmarksSaveAction,
  })
  return { bookmarks, bookmarksLoading }
}

export function useGetChapterHighlights(request: ChapterRequest) {
  const chapter = useChapterQuery(request)
  const [highlights, highlightsLoading] = useChapterList(chapter, {
    query: useGetHighlightsQuery(chapter.args),
    offlineCopy: useAppSelector((state) => state.highlights.offlineHighlights),
    downloaded: chapter.downloaded?.highlights,
    marks: useAppSelector((state) => state.highlights.markedForDeletion),
    saveCopy: offlineHighlightsSaveAction,
  })
  return { highlights, highlightsLoading }
}

export function useGetChapterNotes(request: ChapterRequest) {
  const chapter = useChapterQuery(request)
  const [notes, notesLoading] = useChapterList(chapter, {
    query: useGetNotesQuery(chapter.args),
    offlineCopy: useAppSelector((state) => state.notes.offlineNotes),
    downloaded: chapter.downloaded?.notes,
    saveCopy: offlineNotesSaveAction,
  })
  return { notes, notesLoading }
}
