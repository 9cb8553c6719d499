import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'

/** Takes the Bible's items out of the text queue. Its recordings wait in theirs. */
export const pauseBibleDownload = (bibleId: string) => action('PAUSE_DOWNLOAD_SUCCESS', { bibleId })

export const pauseAllDownloads = (): AppThunk => (dispatch, getState) => {
  const bibleIds = new Set(getState().downloads.queue.map(({ bibleId }) => bibleId))
  for (const bibleId of bibleIds) dispatch(pauseBibleDownload(bibleId))
  dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: false }))
}
