/*
 * Clears the store first and then removes the folder, so the Bible disappears from the lists
 * without waiting for the disk.
 */
import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'

import { downloadPaths } from './files/downloadPaths'

/** Deletes the current user's record of a Bible, and its files unless another user holds them. */
export const deleteBible =
  (bibleId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { bibles, currentUserId } = getState().downloads
    // Another user's record counts once its share is above 0; an empty record does not keep the
    // files.
    const isShared = Object.entries(bibles).some(
      ([userId, records]) => userId !== currentUserId && records[bibleId]?.percentageDownloaded,
    )
    dispatch(action('DOWNLOADED_VERSE_DELETE_ALL', { bibleId }))
    dispatch(action('DOWNLOADED_BIBLE_DELETE', { bibleId }))
    dispatch(action('DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS', { bibleId }))
    try {
      if (!isShared) await files.remove(downloadPaths.bible(bibleId))
    } catch (error) {
      // The records are already gone, so a failed removal is logged and the promise still
      // resolves.
      log('Downloaded Bible not removed', error)
    }
  }
