import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { audioPlayer } from '@/features/player/audioPlayer'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { deleteJsonCaches } from '@/store/shared/jsonCaches'

/** Deletes everything that can be fetched again. Downloads and unsent writes stay. */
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
