import { action } from '@/core/actions'
import { DownloadStatus } from '@/core/appTypes'
import { show } from '@/core/dialog'
import type { ThunkContext } from '@/core/thunkUtils'
import { translateText, type TextKey } from '@/i18n/translate'
import { getIsConnected, getWorksQueues } from '@/store/shared/selectors'
import type { AppStore } from '@/store/shared/storeHooks'

import { pauseAllDownloads } from '../pauseDownloads'
import { audioQueue, getUnwantedAudio } from './audioQueue'
import { createQueueDriver } from './createQueueDriver'
import { textQueue } from './textQueue'

/**
 * Works both queues until the returned function is called. It follows the store directly: neither
 * timers nor renders can be relied on while a phone's screen is locked.
 */
export function runDownloads(store: AppStore) {
  const context = store.dispatch((dispatch, getState, api): ThunkContext => ({
    dispatch,
    getState,
    api,
  }))

  const alert = (text: TextKey) =>
    show({ title: translateText('downloadAlert'), supportingText: translateText(text) })

  let hasReported = false
  const reports = {
    onFailure() {
      if (!hasReported) alert('anUnknownErrorOccurredPlease')
      hasReported = true
    },
    // Every other item would be fetched in vain. The user goes on once there is room.
    onStorageFull() {
      store.dispatch(pauseAllDownloads())
      store.dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: false }))
      alert('notEnoughDiskSpace')
    },
  }
  const text = createQueueDriver(context, textQueue, reports)
  const audio = createQueueDriver(context, audioQueue, reports)

  let seen: unknown[] = []
  function step() {
    const state = store.getState()
    const { downloads, audioDownloads, network } = state
    const inputs = [downloads, audioDownloads, network]
    if (inputs.every((input, index) => input === seen[index])) return
    const unwanted = downloads === seen[0] ? [] : getUnwantedAudio(state)
    seen = inputs
    // The dispatch takes the step.
    if (unwanted.length > 0) {
      return void store.dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: unwanted }))
    }

    const mayWork = getIsConnected(state) && getWorksQueues(state)
    const isTextOn = mayWork && downloads.state.status === DownloadStatus.DOWNLOADING
    const isAudioOn = mayWork && audioDownloads.state.status !== DownloadStatus.HANGING
    text.step(isTextOn ? downloads.queue : [])
    const isTextWaiting = downloads.queue.some(
      (item) => (item.type === 'book' || item.type === 'chapter') && !text.isRunning(item),
    )
    audio.step(isAudioOn ? audioDownloads.audioQueue : [], !isTextWaiting)

    // Deferred, since a failure that has emptied the queues is reported after this step.
    if (downloads.queue.length + audioDownloads.audioQueue.length === 0) {
      void Promise.resolve().then(() => (hasReported = false))
    }
  }

  const unsubscribe = store.subscribe(step)
  step()
  return () => {
    unsubscribe()
    text.step([])
    audio.step([])
  }
}
