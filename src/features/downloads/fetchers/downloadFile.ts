import { download } from '@/platform/downloader/downloader'
import type { Transfer } from '@/platform/downloader/types'

import { inTurn } from '../files/inTurn'
import { throwIfStopped, type Job } from './job'

const STALL_TIMEOUT = 45_000

/** Transfers a file, and fails once no byte of it has arrived for 45 seconds. */
export const downloadFile = (job: Job, file: Omit<Transfer, 'signal' | 'onProgress'>) =>
  inTurn(file.destination, async () => {
    throwIfStopped(job)
    const transfer = new AbortController()
    const abort = () => transfer.abort()
    let watchdog = setTimeout(abort, STALL_TIMEOUT)
    function onProgress() {
      clearTimeout(watchdog)
      watchdog = setTimeout(abort, STALL_TIMEOUT)
    }

    job.signal.addEventListener('abort', abort)
    try {
      await download({ ...file, signal: transfer.signal, onProgress })
    } catch (error) {
      // A browser's own exceptions have a `code`, which would be taken for an HTTP status.
      const isBrowsers = typeof DOMException !== 'undefined' && error instanceof DOMException
      throw isBrowsers ? new Error(error.name) : error
    } finally {
      clearTimeout(watchdog)
      job.signal.removeEventListener('abort', abort)
    }
  })
