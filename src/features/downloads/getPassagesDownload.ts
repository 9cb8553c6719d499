import type { PlaylistDownload } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'

import { getVerseDownload } from './downloadSelectors'
import { toVerseRange, type DownloadablePassage } from './requests/passageItems'
import { ofVerses } from './tables/downloadItems'

/**
 * How far the texts and recordings of passages are downloaded. Derived from the records and the
 * queues, so that a failure, a deletion or a sign-out leaves no stale mark. Select it with
 * `shallowEqual`.
 */
export function getPassagesDownload(
  state: RootState,
  passages: DownloadablePassage[] = [],
): Required<PlaylistDownload> {
  if (passages.length === 0) return { downloaded: false, downloading: false, downloadProgress: 0 }

  const ranges = passages.map(toVerseRange)
  const noText = ranges.filter((range) => !getVerseDownload(state, range)?.text)
  const noAudio = ranges.filter((range) => {
    const { text, audio = text } = getVerseDownload(state, range) ?? {}
    return !audio
  })
  const missingFiles = noText.length + noAudio.length
  return {
    downloaded: missingFiles === 0,
    downloading:
      missingFiles > 0 &&
      noText.every((range) => state.downloads.queue.some(ofVerses(range))) &&
      noAudio.every((range) => state.audioDownloads.audioQueue.some(ofVerses(range))),
    downloadProgress: 1 - missingFiles / (2 * ranges.length),
  }
}
