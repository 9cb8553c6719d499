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
  const bookmarks = useAnnotationsInChapter('bookmarks', place)
  const highlights = useAnnotationsInChapter('highlights', place)
  const notes = useAnnotationsInChapter('notes', place)

  useEffect(() => {
    if (!isDownloaded || userId === undefined) return
    const lists = {
      bookmarks: bookmarks.stored,
      highlights: highlights.stored,
      notes: notes.stored,
    }
    void dispatch(updateJsonChapter({ userId, ...place, ...lists }))
  }, [dispatch, isDownloaded, userId, place, bookmarks.stored, highlights.stored, notes.stored])

  return { bookmarks, highlights, notes }
}

export type ChapterLists = ReturnType<typeof useChapterAnnotations>
