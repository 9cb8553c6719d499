import { toFailure, type Failure } from '@/core/failure'
import type { DownloadItem } from '@/core/records/download'
import type { AppDispatch, AppThunk, ThunkContext } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { ExpiredUrlError } from '@/platform/downloader/ExpiredUrlError'
import { files } from '@/platform/files/files'

import { InterruptedError } from '../fetchers/downloadFile'
import { isRefused, throwIfStopped, type Job } from '../fetchers/job'
import { itemKey } from '../tables/downloadItems'

const MAX_ATTEMPTS = 3
/** Includes items whose file waits in the system's own queue. The longer that is, the slower it gets. */
const MAX_RUNNING = 250

export interface Queue<Item> {
  /** How many items run at once, apart from those whose file waits in the system's own queue. */
  limit: number
  /** Its last step is the action that removes the item from the queue. */
  fetch(job: Job, item: Item): Promise<void>
  /** Removes the item from the queue. Returns whether to tell the user. */
  fail(item: Item, failure: Failure): AppThunk<boolean>
}

/** Resolves to false if the connection is lost, even if the device reports one. */
async function tryRepeatedly<Item extends DownloadItem>(
  queue: Queue<Item>,
  job: Omit<Job, 'isLastAttempt'>,
  item: Item,
) {
  for (let attempts = 1; ; attempts += 1) {
    try {
      await queue.fetch({ ...job, isLastAttempt: attempts === MAX_ATTEMPTS }, item)
      return true
    } catch (error) {
      if (job.signal.aborted || files.isFull(error)) throw error
      log('Download interrupted', itemKey(item), error)
      // Also after a refusal: a hotel's login page may come in place of the file with any status.
      if (error instanceof InterruptedError || !(await job.isPlatformReachable())) return false
      throwIfStopped(job)
      if (error instanceof ExpiredUrlError) attempts = 0
      if (isRefused(error) || attempts === MAX_ATTEMPTS) throw error
    }
  }
}

interface Reports {
  /** An item has failed, and the user should be told. */
  onFailure(): void
  /** An item could not be stored, and is still in the queue. */
  onStorageFull(): void
  /** An item has ended because the connection is lost. It is still in the queue. */
  onPlatformLost(item: DownloadItem): void
  /** An item's file waits in the system's own queue, so another item may start. */
  onQueued(): void
}

interface Run {
  controller: AbortController
  isQueued?: boolean
}

/** Runs the items of one queue. Only this knows which are running; the store does not. */
export function createQueueDriver<Item extends DownloadItem>(
  context: ThunkContext,
  queue: Queue<Item>,
  { onFailure, onStorageFull, onPlatformLost, onQueued }: Reports,
) {
  const running = new Map<string, Run>()

  async function start(item: Item, run: Run) {
    const { signal } = run.controller
    const dispatch = ((action: Parameters<AppDispatch>[0]) => {
      throwIfStopped({ signal })
      return context.dispatch(action)
    }) as AppDispatch
    const isPlatformReachable = () => context.api.isPlatformReachable(item.bibleId)
    function markQueued() {
      run.isQueued = true
      onQueued()
    }
    const job = { ...context, dispatch, signal, isPlatformReachable, onQueued: markQueued }
    try {
      // Waits until `step` has returned, since the item's actions call it again.
      await Promise.resolve()
      if (await tryRepeatedly(queue, job, item)) return
      if (signal.aborted) return
      running.delete(itemKey(item))
      onPlatformLost(item)
    } catch (error) {
      if (signal.aborted) return
      log('Download failed', itemKey(item), error)
      if (files.isFull(error)) onStorageFull()
      else if (context.dispatch(queue.fail(item, toFailure(error)))) onFailure()
    }
  }

  return {
    isRunning: (item: Item) => running.has(itemKey(item)),

    /** Stops running items that are not in `items`, and starts the next ones if `mayStart`. */
    step(items: Item[], mayStart: boolean) {
      const byKey = new Map(items.map((item) => [itemKey(item), item]))
      for (const [key, { controller }] of running) {
        if (byKey.has(key)) continue
        running.delete(key)
        controller.abort()
      }
      let busy = [...running.values()].filter(({ isQueued }) => !isQueued).length
      for (const [key, item] of byKey) {
        if (!mayStart || busy >= queue.limit || running.size >= MAX_RUNNING) break
        if (running.has(key)) continue
        const run = { controller: new AbortController() }
        running.set(key, run)
        busy += 1
        void start(item, run)
      }
    },
  }
}
