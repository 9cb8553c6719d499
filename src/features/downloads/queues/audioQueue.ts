import { action } from '@/core/actions'
import { MAX_AUDIO_DOWNLOAD_CONCURRENT } from '@/core/constants'
import { isRejection } from '@/core/failure'
import type { AudioDownloadItem } from '@/core/records/download'
import type { RootState } from '@/store/rootState'

import { getChapterDownload } from '../downloadSelectors'
import { awaitsAudio, getAudioChapter, getAudioVerse } from '../fetchers/audioFetchers'
import type { Queue } from './createQueueDriver'

/** Queued recordings of chapters that have no download record. */
export const getUnwantedAudio = (state: RootState) =>
  state.audioDownloads.audioQueue.filter(
    (item) => item.type === 'chapter' && !getChapterDownload(state, item),
  )

export const audioQueue: Queue<AudioDownloadItem> = {
  limit: MAX_AUDIO_DOWNLOAD_CONCURRENT,

  fetch: (job, item) =>
    item.type === 'chapter' ? getAudioChapter(job, item) : getAudioVerse(job, item),

  fail: (item, failure) => (dispatch, getState) => {
    // Passages of a text without a recording are queued like all others.
    if (item.type === 'verse' && failure.code === 404) {
      dispatch(action('COMPLETE_AUDIO_DOWNLOAD', item))
      return false
    }
    if (!isRejection(failure)) {
      dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: [item] }))
      return true
    }
    dispatch(action('DOWNLOAD_AUDIO_FAILED', item))
    if (item.type === 'chapter' && awaitsAudio(getState(), item)) {
      dispatch(action('DOWNLOAD_CHAPTER_FAILURE', item))
    }
    return true
  },
}
