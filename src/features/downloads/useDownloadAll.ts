import type { BibleDownloadState } from '@/core/records/download'
import { translateText, type TextKey } from '@/i18n/translate'
import { getBibleDownload, getIsConnected } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { pauseBibleDownload } from './pauseDownloads'
import { downloadBible } from './requests/downloadRequests'

function getButtonText(record: BibleDownloadState | undefined, isDownloadingAll: boolean): TextKey {
  if (record?.downloaded) return 'downloaded'
  if (isDownloadingAll && record?.downloading) return 'pauseDownload'
  return record?.resumeDownload ? 'resumeDownloadAll' : 'downloadAll'
}

/** The props of the button that downloads, pauses and resumes a whole Bible. */
export function useDownloadAll(bibleId: string, onDownloadStart?: () => void) {
  const dispatch = useAppDispatch()
  const isConnected = useAppSelector(getIsConnected)
  const textKey = useAppSelector((state) =>
    getButtonText(getBibleDownload(state, bibleId), state.downloads.isDownloadingAll),
  )

  function onPress() {
    if (textKey === 'pauseDownload') dispatch(pauseBibleDownload(bibleId))
    else void dispatch(downloadBible(bibleId, onDownloadStart))
  }

  return {
    text: translateText(textKey),
    disabled: !isConnected || textKey === 'downloaded',
    analyticsName: 'downloadAllBible' as const,
    analyticsAttributes: { bibleId },
    onPress,
    testID: 'download-bible-download-all',
  }
}
