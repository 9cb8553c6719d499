import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { audioPlayer } from '@/features/player/audioPlayer'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { deleteJsonCaches } from '@/store/shared/jsonCaches'

/** Drops what can be fetched again: not the downloads, nor a write that waits to be sent. */
export const resetCache = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  audioPlayer.reset()
  dispatch(
    rtkHlxApi.util.invalidateTags([
      'Bibles',
      'ChapterFileset',
      'ChapterTimestamps',
      'Countries',
      'Languages',
      'Search',
    ]),
  )
  await deleteJsonCaches()
  dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: getState().audioDownloads.audioQueue }))
  dispatch(action('RESET_CACHE'))
}
