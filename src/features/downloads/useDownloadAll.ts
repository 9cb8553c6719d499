import { getIsUndownloadable } from '@/features/bible/bibleSelectors'
import { translateText, type TextKey } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { getBibleDownload, getHasConnection } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { isBibleComplete } from './downloadSelectors'
import { pauseBibleDownload } from './pauseDownloads'
import { downloadBible } from './requests/downloadRequests'

function getButtonText(state: RootState, bibleId: string): TextKey {
  const record = getBibleDownload(state, bibleId)
  if (state.downloads.isDownloadingAll && record?.downloading) return 'pauseDownload'
  const isPaused = () =>
    state.audioDownloads.audioQueue.some((item) => item.isPaused && item.bibleId === bibleId)
  if (isBibleComplete(record) && !isPaused()) return 'downloaded'
  return record?.downloaded || record?.resumeDownload ? 'resumeDownloadAll' : 'downloadAll'
}

/** The props of the button that downloads, pauses and resumes a whole Bible. */
export function useDownloadAll(bibleId: string, onDownloadStart?: () => void) {
  const dispatch = useAppDispatch()
  const isConnected = useAppSelector(getHasConnection)
  const textKey = useAppSelector((state) => getButtonText(state, bibleId))
  const isUndownloadable = useAppSelector((state) => getIsUndownloadable(state, bibleId))
  const canPress = textKey === 'pauseDownload' || (textKey !== 'downloaded' && !isUndownloadable)

  function onPress() {
    if (textKey === 'pauseDownload') dispatch(pauseBibleDownload(bibleId))
    else void dispatch(downloadBible(bibleId, onDownloadStart))
  }

  return {
    text: translateText(textKey),
    disabled: !isConnected || !canPress,
    analyticsName: 'downloadAllBible' as const,
    analyticsAttributes: { bibleId },
    onPress,
    testID: 'download-bible-download-all',
  }
}
