import { action } from '@/core/actions'
import type { ChapterAnnotations, WireAnnotation } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { filterTempIds } from '@/core/temporaryIds'
import { createThunk } from '@/core/thunkUtils'
import { isEqual } from '@/core/utils/isEqual'
import { getCanReachAppService } from '@/store/shared/selectors'

import {
  getIsChapterDownloaded,
  getOpenedChapter,
  getStoredAnnotations,
} from '../downloadSelectors'
import { readChapterFile } from './readChapterFile'

/** Reads a chapter's file into the store. */
export const processJsonChapter = createThunk({
  onStart: (place: ChapterPlace) => readChapterFile(place),
  actions: [
    () => action('PROCESS_JSON_CHAPTER_START'),
    (file, place) => action('PROCESS_JSON_CHAPTER_SUCCESS', { ...place, file }),
    (error) => action('PROCESS_JSON_CHAPTER_FAILED', { error }),
  ],
})

type AnnotationRefresh = ChapterPlace & Partial<ChapterAnnotations> & { userId: number }

/**
 * Updates a downloaded chapter's stored annotations from the service's lists. An empty list deletes
 * the stored ones; a missing list changes nothing.
 */
export const updateJsonChapter = createThunk({
  async onStart(refresh: AnnotationRefresh, { dispatch, getState }) {
    const { bibleId, bookId, chapter, userId } = refresh
    const place = { bibleId, bookId, chapter }
    // Offline the lists come from a cache, which can be less complete than the download.
    if (!getCanReachAppService(getState()) || !getIsChapterDownloaded(getState(), place)) return
    // Opens the file first, since it may hold the annotations of the kinds that are not given.
    if (!getOpenedChapter(getState(), place)) await dispatch(processJsonChapter(place))
    if (getState().downloads.currentUserId !== String(userId)) return

    const ofChapter = <Entry extends WireAnnotation>(list: Entry[] | undefined) =>
      list?.filter((entry) => Number(entry.chapter) === chapter && filterTempIds(entry))
    const stored = getStoredAnnotations(getState(), place) ?? {
      bookmarks: [],
      highlights: [],
      notes: [],
    }
    const annotations = {
      bookmarks: ofChapter(refresh.bookmarks) ?? stored.bookmarks,
      highlights: ofChapter(refresh.highlights) ?? stored.highlights,
      notes: ofChapter(refresh.notes) ?? stored.notes,
    }
    if (isEqual(annotations, stored)) return
    dispatch(action('SAVE_DOWNLOADED_ANNOTATIONS', { ...place, annotations }))
  },
  actions: [
    () => action('UPDATE_JSON_CHAPTER_START'),
    () => action('UPDATE_JSON_CHAPTER_SUCCESS'),
    (error) => action('UPDATE_JSON_CHAPTER_FAILED', { error }),
  ],
})
