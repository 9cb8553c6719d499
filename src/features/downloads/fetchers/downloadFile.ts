import { download } from '@/platform/downloader/downloader'
import type { Transfer } from '@/platform/downloader/types'
import { getHasConnection } from '@/store/shared/selectors'

import { inTurn } from '../files/inTurn'
import { throwIfStopped, type Job } from './job'

const TICK = 5000
const MAX_SILENT_TICKS = 9

/** They share one clock, since one that waits for a free connection gets no bytes of its own. */
const transfers = new Set<AbortController>()
/** Not a time: a suspended app hears nothing of the system's transfers, and its clock stands still. */
let silentTicks = 0
let clock: ReturnType<typeof setInterval> | undefined

function hear() {
  silentTicks = 0
}

function tick({ getState }: Job) {
  if (!getHasConnection(getState())) return hear()
  if (++silentTicks > MAX_SILENT_TICKS) for (const transfer of transfers) transfer.abort()
}

/** Transfers a file, and fails once no byte of any file has arrived for 45 seconds. */
export const downloadFile = (job: Job, file: Omit<Transfer, 'signal' | 'onProgress'>) =>
  inTurn(file.destination, async () => {
    throwIfStopped(job)
    const transfer = new AbortController()
    const abort = () => transfer.abort()
    job.signal.addEventListener('abort', abort)
    transfers.add(transfer)
    hear()
    clock ??= setInterval(() => tick(job), TICK)
    try {
      await download({ ...file, signal: transfer.signal, onProgress: hear })
    } catch (error) {
      // A browser's own exceptions have a `code`, which would be taken for an HTTP status.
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
