/*
 * Pauses a text queue that is present at mount and, after a delay, asks in the global dialog
 * whether to continue. Yes sets the status to downloading and opens the Bible tab; no and
 * dismissal both pause all downloads.
 */
import { useLayoutEffect } from 'react'

import { action } from '@/core/actions'
import { DownloadStatus } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { openTab, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { pauseAllDownloads } from '@/features/downloads/pauseDownloads'
import { translateText } from '@/i18n/translate'
import { useAppStore } from '@/store/shared/storeHooks'

const QUESTION_DELAY = 2500

/** Holds back a text queue that the last run has left, and asks whether it should go on. */
export function useInterruptedDownloads() {
  const store = useAppStore()

  // Layout effects run before the passive effects of the same commit, so the queue is already
  // paused when those start.
  useLayoutEffect(() => {
    const setStatus = (downloadStatus: DownloadStatus) =>
      store.dispatch(action('CHANGE_DOWNLOAD_STATUS', { downloadStatus }))
    const decline = () => store.dispatch(pauseAllDownloads())

    function ask() {
      // A sign-out or a new request may have settled the question meanwhile.
      const { queue, state } = store.getState().downloads
      // If the status has gone back to downloading within the 2.5 seconds, no dialog appears.
      if (queue.length === 0 || state.status !== DownloadStatus.PAUSED) return
      show({
        supportingText: translateText('downloadsInterrupted'),
        confirmText: translateText('yes'),
        cancelText: translateText('no'),
        onConfirm() {
          setStatus(DownloadStatus.DOWNLOADING)
          whenAppShows(() => openTab(Routes.TABS_BIBLE))
        },
        onCancel: decline,
        onDismiss: decline,
      })
    }

    // Checked once at mount, so items that are queued later are neither paused nor asked about.
    if (store.getState().downloads.queue.length === 0) return
    setStatus(DownloadStatus.PAUSED)
    const timer = setTimeout(ask, QUESTION_DELAY)
    return () => clearTimeout(timer)
  }, [store])
}
