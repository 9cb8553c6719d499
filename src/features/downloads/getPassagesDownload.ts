import type { PlaylistDownload } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'

import { getVerseDownload } from './downloadSelectors'
import { toVerseRange, type DownloadablePassage } from './requests/passageItems'
import { ofVerses } from './tables/downloadItems'

/**
 * How far a playlist's passages are downloaded. Derived from the records and the queue, so that a
 * failure, a deletion or a sign-out leaves no stale mark. Select it with `shallowEqual`.
 */
export function getPassagesDownload(
  state: RootState,
  passages: DownloadablePassage[] = [],
): Required<PlaylistDownload> {
  if (passages.length === 0) return { downloaded: false, downloading: false, downloadProgress: 0 }

  const missing = passages
    .map(toVerseRange)
    .filter((range) => !getVerseDownload(state, range)?.text)
  const downloaded = missing.length === 0
  return {
    downloaded,
    downloading:
      !downloaded && missing.every((range) => state.downloads.queue.some(ofVerses(range))),
    downloadProgress: 1 - missing.length / passages.length,
  }
}
