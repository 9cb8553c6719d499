import { useEffect } from 'react'

import type { ChapterAnnotations } from '@/core/records/annotation'
import {
  useGetChapterBookmarks,
  useGetChapterHighlights,
  useGetChapterNotes,
} from '@/features/annotations/annotationHooks'
import {
  tempBookmarkClearVersesAction,
  tempHighlightClearVersesAction,
} from '@/features/annotations/deletionMarks'
import { getIsChapterDownloaded } from '@/features/downloads/downloadSelectors'
import { updateJsonChapter } from '@/features/downloads/files/chapterFileActions'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { SelectionPlace } from './selection/verseSelection'

/** A chapter's annotations. Those `stored` with its download are used until a list has loaded. */
export function useChapterAnnotations(
  { bibleId, bookId, chapterStart: chapter }: SelectionPlace,
  stored: ChapterAnnotations | undefined,
): ChapterAnnotations {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const isDownloaded = useAppSelector((state) =>
    getIsChapterDownloaded(state, { bibleId, bookId, chapter }),
  )
  const request = { userId, bibleId, bookId, chapter }
  const { bookmarks } = useGetChapterBookmarks(request)
  const { highlights } = useGetChapterHighlights(request)
  const { notes } = useGetChapterNotes(request)

  useEffect(() => {
    dispatch(tempHighlightClearVersesAction())
    dispatch(tempBookmarkClearVersesAction())
  }, [dispatch])

  useEffect(() => {
    if (!isDownloaded || userId === undefined) return
    const lists = { bookmarks, highlights, notes }
    void dispatch(updateJsonChapter({ userId, bibleId, bookId, chapter, ...lists }))
  }, [dispatch, isDownloaded, userId, bibleId, bookId, chapter, bookmarks, highlights, notes])

  return {
    bookmarks: bookmarks ?? stored?.bookmarks ?? [],
    highlights: highlights ?? stored?.highlights ?? [],
    notes: notes ?? stored?.notes ?? [],
  }
}
