import { DownloadStatus } from '@/core/appTypes'
import type { BibleDownloadState } from '@/core/records/download'
import { getBibleCanBeDownloaded, getMyBibleId } from '@/features/bible/bibleSelectors'
import type { TextKey } from '@/i18n/translate'
import { useAppSelector } from '@/store/shared/storeHooks'

import { useUserDownloadState } from './downloadHooks'

function getButtonText(
  userBible: BibleDownloadState | undefined,
  isDownloadingAll: boolean,
): TextKey {
  if (userBible?.downloaded) return 'downloaded'
  if (isDownloadingAll) return 'pauseDownload'
  return userBible?.resumeDownload ? 'resumeDownloadAll' : 'downloadAll'
}

/** The download progress of My Bible and its audio, for the controls of the Bible tab. */
export function useMyBibleHooks() {
  const bibleId = useAppSelector(getMyBibleId)
  const userBible = useUserDownloadState()
  const bibleCanBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))
  const isDownloadingAll = useAppSelector((state) => state.downloads.isDownloadingAll)
  const { state, audiosDownloaded, audiosToDownload } = useAppSelector(
    (root) => root.audioDownloads,
  )

  return {
    userBible,
    bibleCanBeDownloaded,
    isBibleDownloaded: userBible?.downloaded ?? false,
    downloadButtonText: getButtonText(userBible, isDownloadingAll),
    progressState: {
      isSyncingAudio: state.status !== DownloadStatus.PAUSED,
      isDownloadsSuspended: state.status === DownloadStatus.HANGING,
      syncAudioProgress: audiosToDownload > 0 ? audiosDownloaded / audiosToDownload : 1,
      audiosDownloaded,
      audiosToDownload,
    },
  }
}

export type MyBibleDownloads = ReturnType<typeof useMyBibleHooks>
