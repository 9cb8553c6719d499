import type { BibleDownloadState } from '@/core/records/download'
import { translateText, type TextKey } from '@/i18n/translate'
import { getBibleDownload, getHasConnection } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { isBookComplete } from './downloadSelectors'
import { pauseBibleDownload } from './pauseDownloads'
import { downloadBible } from './requests/downloadRequests'

function getButtonText(record: BibleDownloadState | undefined, isDownloadingAll: boolean): TextKey {
  if (isDownloadingAll && record?.downloading) return 'pauseDownload'
  if (record?.downloaded) {
    return Object.values(record.books.byId).every(isBookComplete)
      ? 'downloaded'
      : 'resumeDownloadAll'
  }
  return record?.resumeDownload ? 'resumeDownloadAll' : 'downloadAll'
}

/** The props of the button that downloads, pauses and resumes a whole Bible. */
export function useDownloadAll(bibleId: string, onDownloadStart?: () => void) {
  const dispatch = useAppDispatch()
  const isConnected = useAppSelector(getHasConnection)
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
