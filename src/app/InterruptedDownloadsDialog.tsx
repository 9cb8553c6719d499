import { useEffect, useLayoutEffect, useState } from 'react'

import { Dialog } from '@/components/overlays/Dialog'
import { action } from '@/core/actions'
import { DownloadStatus } from '@/core/appTypes'
import { openTab, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { pauseAllDownloads } from '@/features/downloads/pauseDownloads'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { getIsActiveTab } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

const QUESTION_DELAY = 2500

const setStatus = (downloadStatus: DownloadStatus) =>
  action('CHANGE_DOWNLOAD_STATUS', { downloadStatus })

/** Whether a text queue from an earlier run, or from another browser tab, waits for an answer. */
function getIsHeldBack(state: RootState) {
  // The queue's owner is asked once they have signed in again.
  if (state.session.expiredUserId !== undefined) return false
  const { queue, state: text } = state.downloads
  return getIsActiveTab(state) && queue.length > 0 && text.status === DownloadStatus.PAUSED
}

/**
 * Pauses a text queue that is left from the last run, and asks whether to continue it. It has a
 * dialog of its own: in the global one, any message could replace the question, and the queue would
 * stay paused.
 */
export function InterruptedDownloadsDialog() {
  const store = useAppStore()
  const isHeldBack = useAppSelector(getIsHeldBack)
  const [isAsking, setIsAsking] = useState(false)

  // Also while the queue is empty: an inactive browser tab loads the stored queue later, and that
  // has to wait for the answer too.
  useLayoutEffect(() => void store.dispatch(setStatus(DownloadStatus.PAUSED)), [store])

  useEffect(() => {
    if (!isHeldBack) return
    // Everything the user asked for is downloaded; a copyright notice is too small to ask about.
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
