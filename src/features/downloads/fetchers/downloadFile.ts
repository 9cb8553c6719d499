import { download } from '@/platform/downloader/downloader'
import type { Transfer } from '@/platform/downloader/types'
import { getHasConnection } from '@/store/shared/selectors'

import { inTurn } from '../files/inTurn'
import { throwIfStopped, type Job } from './job'

const TICK = 5000
const MAX_SILENT_TICKS = 9

/** All transfers share one timeout, since one that waits for a free connection receives nothing. */
const transfers = new Set<AbortController>()
/** Ticks are counted instead of time, because a suspended app receives no events and no ticks. */
let silentTicks = 0
let clock: ReturnType<typeof setInterval> | undefined

function resetSilence() {
  silentTicks = 0
}

function tick({ getState }: Job) {
  if (!getHasConnection(getState())) return resetSilence()
  if (++silentTicks > MAX_SILENT_TICKS) for (const transfer of transfers) transfer.abort()
}

/** Downloads a file. Fails when no data for any file has arrived for 45 seconds. */
export const downloadFile = (job: Job, file: Omit<Transfer, 'signal' | 'onProgress'>) =>
  inTurn(file.destination, async () => {
    throwIfStopped(job)
    const transfer = new AbortController()
    const abort = () => transfer.abort()
    job.signal.addEventListener('abort', abort)
    transfers.add(transfer)
    resetSilence()
    clock ??= setInterval(() => tick(job), TICK)
    try {
      await download({ ...file, signal: transfer.signal, onProgress: resetSilence })
    } catch (error) {
      // A browser's exceptions also have a `code`, which would be taken for an HTTP status.
      const isBrowsers = typeof DOMException !== 'undefined' && error instanceof DOMException
      throw isBrowsers ? Object.assign(new Error(error.message), { name: error.name }) : error
    } finally {
      job.signal.removeEventListener('abort', abort)
      transfers.delete(transfer)
      if (transfers.size === 0) {
        clearInterval(clock)
        clock = undefined
      }
    }
  })
