import { download } from '@/platform/downloader/downloader'
import type { Transfer } from '@/platform/downloader/types'

import { inTurn } from '../files/inTurn'
import { throwIfStopped, type Job } from './job'

const STALL_TIMEOUT = 45_000
/** A timer this late means that the app was suspended, and heard nothing of the system's transfer. */
const ASLEEP = 2000

/** Transfers a file, and fails once no byte of it has arrived for 45 seconds. */
export const downloadFile = (job: Job, file: Omit<Transfer, 'signal' | 'onProgress'>) =>
  inTurn(file.destination, async () => {
    throwIfStopped(job)
    const transfer = new AbortController()
    const abort = () => transfer.abort()
    let watchdog: ReturnType<typeof setTimeout> | undefined
    function watch() {
      const due = Date.now() + STALL_TIMEOUT
      clearTimeout(watchdog)
      watchdog = setTimeout(() => (Date.now() - due > ASLEEP ? watch() : abort()), STALL_TIMEOUT)
    }

    watch()
    job.signal.addEventListener('abort', abort)
    try {
      await download({ ...file, signal: transfer.signal, onProgress: watch })
    } catch (error) {
      // A browser's own exceptions have a `code`, which would be taken for an HTTP status.
      const isBrowsers = typeof DOMException !== 'undefined' && error instanceof DOMException
      throw isBrowsers ? Object.assign(new Error(error.message), { name: error.name }) : error
    } finally {
      clearTimeout(watchdog)
      job.signal.removeEventListener('abort', abort)
    }
  })
