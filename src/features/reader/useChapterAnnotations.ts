import { useEffect, useMemo } from 'react'

import { useAnnotationsInChapter } from '@/features/annotations/useAnnotationsInChapter'
import { getIsChapterDownloaded } from '@/features/downloads/downloadSelectors'
import { updateJsonChapter } from '@/features/downloads/files/chapterFileActions'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { SelectionPlace } from './selection/verseSelection'

/** A chapter's annotations. The service's lists also replace those stored with its download. */
export function useChapterAnnotations({ bibleId, bookId, chapterStart: chapter }: SelectionPlace) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const place = useMemo(() => ({ bibleId, bookId, chapter }), [bibleId, bookId, chapter])
  const isDownloaded = useAppSelector((state) => getIsChapterDownloaded(state, place))
  const lists = useAnnotationsInChapter(place)
  const { stored: bookmarks } = lists.bookmarks
  const { stored: highlights } = lists.highlights
  const { stored: notes } = lists.notes

  useEffect(() => {
    if (!isDownloaded || userId === undefined) return
    void dispatch(updateJsonChapter({ userId, ...place, bookmarks, highlights, notes }))
  }, [dispatch, isDownloaded, userId, place, bookmarks, highlights, notes])

  return lists
}

export type ChapterLists = ReturnType<typeof useChapterAnnotations>
