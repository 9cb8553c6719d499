import { action } from '@/core/actions'
import { DownloadStatus } from '@/core/appTypes'
import { show } from '@/core/dialog'
import type { DownloadItem } from '@/core/records/download'
import type { ThunkContext } from '@/core/thunkUtils'
import { delay } from '@/core/utils/delay'
import { translateText, type TextKey } from '@/i18n/translate'
import { discardLeftovers } from '@/platform/downloader/downloader'
import type { RootState } from '@/store/rootState'
import { getHasConnection, getIsActiveTab } from '@/store/shared/selectors'
import type { AppStore } from '@/store/shared/storeHooks'

import { pauseAllDownloads } from '../pauseDownloads'
import { audioQueue, getUnwantedAudio } from './audioQueue'
import { createQueueDriver } from './createQueueDriver'
import { textQueue } from './textQueue'

const RECONNECT_DELAY = 3000

/** What the queues may hold in flight: whatever leaves these lists is stopped. */
function getItems(state: RootState) {
  const { downloads, audioDownloads } = state
  const isTextOn = downloads.state.status === DownloadStatus.DOWNLOADING
  const isAudioOn = audioDownloads.state.status !== DownloadStatus.HANGING
  const isOn = getIsActiveTab(state)
  return {
    text: isOn && isTextOn ? downloads.queue : [],
    audio: isOn && isAudioOn ? audioDownloads.audioQueue.filter(({ isPaused }) => !isPaused) : [],
  }
}

/**
 * Works both queues until the returned function is called. It follows the store directly: neither
 * timers nor renders can be relied on while a phone's screen is locked.
 */
export function runDownloads(store: AppStore) {
  const { api, ...context } = store.dispatch((dispatch, getState, api): ThunkContext => ({
    dispatch,
    getState,
    api,
  }))

  const alert = (text: TextKey) =>
    show({ title: translateText('downloadAlert'), supportingText: translateText(text) })

  let hasReported = false
  /** Set while the platform cannot be reached, whatever the device reports. No item starts then. */
  let outage: object | undefined
  let check: Promise<boolean> | undefined
  /** Items that fail at the same time share one request. */
  async function isPlatformReachable(bibleId: string) {
    if (outage) return false
    check ??= api.isPlatformReachable(bibleId).finally(() => (check = undefined))
    return check
  }

  const reports = {
    onFailure() {
      if (!hasReported) alert('anUnknownErrorOccurredPlease')
      hasReported = true
    },
    // No other item could be stored either. The user resumes the downloads once there is space.
    onStorageFull() {
      store.dispatch(pauseAllDownloads())
      alert('notEnoughDiskSpace')
    },
    async onPlatformLost({ bibleId }: DownloadItem) {
      if (outage) return
      const current = (outage = {})
      do await delay(RECONNECT_DELAY)
      while (outage === current && hasWork && !(await api.isPlatformReachable(bibleId)))
      if (outage !== current) return
      outage = undefined
      work()
    },
    onQueued: () => work(),
  }
  const shared = { ...context, api: { ...api, isPlatformReachable } }
  const text = createQueueDriver(shared, textQueue, reports)
  const audio = createQueueDriver(shared, audioQueue, reports)

  let hasWork = false
  function work() {
    const state = store.getState()
    const isConnected = getHasConnection(state)
    const items = getItems(state)
    hasWork = isConnected && items.text.length + items.audio.length > 0
    const mayStart = isConnected && !outage
    text.step(items.text, mayStart)
    const isTextWaiting = state.downloads.queue.some(
      (item) => (item.type === 'book' || item.type === 'chapter') && !text.isRunning(item),
    )
    audio.step(items.audio, mayStart && !isTextWaiting)
  }

  let seen: unknown[] = []
  function step() {
    const state = store.getState()
    const { downloads, audioDownloads, network } = state
    const inputs = [downloads, audioDownloads, network]
    if (inputs.every((input, index) => input === seen[index])) return
    const unwanted = downloads === seen[0] ? [] : getUnwantedAudio(state)
    // The change may be a finished download, which shows that the platform is back. `onPlatformLost` may not
    // notice: Android runs no timers while the screen is locked.
    outage = undefined
    seen = inputs
    // This changes the store, which calls `step` again.
    if (unwanted.length > 0) {
      return void store.dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: unwanted }))
    }
    work()

    if (downloads.queue.length + audioDownloads.audioQueue.length > 0) return
    if (getIsActiveTab(state)) void discardLeftovers()
    // Deferred, since a failure that has emptied the queues is reported after this step.
    void Promise.resolve().then(() => (hasReported = false))
  }

  const unsubscribe = store.subscribe(step)
  step()
  return () => {
    unsubscribe()
    outage = undefined
    text.step([], false)
    audio.step([], false)
  }
}
