import { useEffect, useLayoutEffect, useState } from 'react'

import { Dialog } from '@/components/Dialog'
import { action } from '@/core/actions'
import { DownloadStatus } from '@/core/appTypes'
import { openTab, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { pauseAllDownloads } from '@/features/downloads/pauseDownloads'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { getWorksQueues } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

const QUESTION_DELAY = 2500

const setStatus = (downloadStatus: DownloadStatus) =>
  action('CHANGE_DOWNLOAD_STATUS', { downloadStatus })

/** Also true when a held queue arrives later, from another browser tab. */
function getIsHeldBack(state: RootState) {
  // The question is for the queue's owner, once they have signed in again.
  if (state.session.expiredUserId !== undefined) return false
  const { queue, state: text } = state.downloads
  return getWorksQueues(state) && queue.length > 0 && text.status === DownloadStatus.PAUSED
}

/**
 * Holds back a text queue that the last run has left, and asks whether it should go on. Not the
 * global dialog: any message would replace the question, and the queue would wait for good.
 */
export function InterruptedDownloadsDialog() {
  const store = useAppStore()
  const isHeldBack = useAppSelector(getIsHeldBack)
  const [isAsking, setIsAsking] = useState(false)

  // Also without a queue: in a tab that waits for its turn, this is applied to the stored one later.
  useLayoutEffect(() => void store.dispatch(setStatus(DownloadStatus.PAUSED)), [store])

  useEffect(() => {
    if (!isHeldBack) return
    // What the user asked for has arrived, and a copyright notice is small.
    if (store.getState().downloads.queue.every(({ type }) => type === 'copyright')) {
      return void store.dispatch(setStatus(DownloadStatus.DOWNLOADING))
    }
    const timer = setTimeout(() => setIsAsking(true), QUESTION_DELAY)
    return () => {
      clearTimeout(timer)
      setIsAsking(false)
    }
  }, [store, isHeldBack])

  function resume() {
    store.dispatch(setStatus(DownloadStatus.DOWNLOADING))
    whenAppShows(() => openTab(Routes.TABS_BIBLE))
  }
  const decline = () => store.dispatch(pauseAllDownloads())

  return (
    <Dialog
      visible={isAsking}
      setIsVisible={setIsAsking}
      supportingText={translateText('downloadsInterrupted')}
      confirmText={translateText('yes')}
      cancelText={translateText('no')}
      onConfirm={resume}
      onCancel={decline}
      onDismiss={decline}
      testID="interrupted-downloads"
    />
  )
}
