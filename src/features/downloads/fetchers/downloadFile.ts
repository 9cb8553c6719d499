import { inTurn } from '@/core/utils/inTurn'
import { translateText } from '@/i18n/translate'
import { download } from '@/platform/downloader/downloader'
import type { Transfer } from '@/platform/downloader/types'
import { getHasConnection } from '@/store/shared/selectors'

import { throwIfStopped, type Job } from './job'

const TICK = 5000
const MAX_SILENT_TICKS = 9

/** All transfers share one timeout, since one that waits for a free connection receives nothing. */
const transfers = new Set<AbortController>()
/** Ticks are counted instead of time, because a suspended app receives no events and no ticks. */
let silentTicks = 0
let clock: ReturnType<typeof setInterval> | undefined
/** How often data has arrived, for whichever transfer. */
let arrivals = 0

/** Data had arrived until the connection failed, so this says nothing against the file. */
export class InterruptedError extends Error {}

function resetSilence() {
  silentTicks = 0
}

function onProgress() {
  arrivals += 1
  resetSilence()
}

function tick({ getState }: Job) {
  if (!getHasConnection(getState())) return resetSilence()
  if (++silentTicks > MAX_SILENT_TICKS) for (const transfer of transfers) transfer.abort()
}

type File = Omit<Transfer, 'title' | 'signal' | 'onProgress' | 'onQueued'>

/** Downloads a file. Fails once no data has arrived for 45 seconds, whichever file it is for. */
export const downloadFile = (job: Job, file: File) =>
  inTurn(file.destination, async () => {
    throwIfStopped(job)
    const transfer = new AbortController()
    const abort = () => transfer.abort()
    job.signal.addEventListener('abort', abort)
    transfers.add(transfer)
    resetSilence()
    const earlier = arrivals
    clock ??= setInterval(() => tick(job), TICK)
    try {
      const { onQueued } = job
      const title = translateText('downloading')
      await download({ ...file, title, signal: transfer.signal, onProgress, onQueued })
    } catch (error) {
      const hasTimedOut = transfer.signal.aborted && !job.signal.aborted
      if (hasTimedOut && arrivals > earlier) throw new InterruptedError('No data arrives any more')
      throw error
    } finally {
      job.signal.removeEventListener('abort', abort)
      transfers.delete(transfer)
      if (transfers.size === 0) {
        clearInterval(clock)
        clock = undefined
      }
    }
  })
