import {
  completeHandler,
  createDownloadTask,
  getExistingDownloadTasks,
  setConfig,
} from '@kesha-antonov/react-native-background-downloader'
import { File, FileMode } from 'expo-file-system'

import { files } from '../files/files'
import { isIOS } from '../os/os'
import { ExpiredUrlError } from './ExpiredUrlError'
import type { DiscardLeftovers, Download, Transfer } from './types'

setConfig({
  // By default progress is reported for each megabyte or percent, and a slow transfer would seem to
  // have stopped.
  progressMinBytes: 1,
  progressInterval: 5000,
  // The queues have limits of their own. On iOS, setting one here cancels all running transfers,
  // even those from an earlier launch.
  ...(!isIOS && { maxParallelDownloads: 100 }),
})

/** How long a URL is trusted. It may expire while its transfer waits, is paused or continues. */
const URL_LIFETIME_MS = 10 * 60_000

/** How long iOS keeps the app awake after the last of its transfers, so that the queue can go on. */
const FOLLOW_UP_MS = 10_000
let followUp: ReturnType<typeof setTimeout> | undefined

type Task = ReturnType<typeof createDownloadTask>

/** Tasks that nobody listens to: paused ones, and those that the system has kept since a launch. */
let leftovers: Promise<Map<string, Task>> | undefined
const followed = new Set<string>()
let pauses: Promise<unknown> = Promise.resolve()

async function list() {
  await pauses
  // Without the list, their files are fetched again.
  const tasks = await getExistingDownloadTasks().catch(() => [])
  return new Map(tasks.filter(({ id }) => !followed.has(id)).map((task) => [task.id, task]))
}

/** The leftover task for this transfer, if it can continue. */
async function adopt({ id, variant }: Transfer, draft: string) {
  leftovers ??= list()
  const tasks = await leftovers
  const task = tasks.get(id)
  if (!task) return undefined
  tasks.delete(id)
  // Android would continue at the old position even if the first part of the file was deleted.
  const canGoOn = task.state !== 'PAUSED' || isIOS || (await files.exists(draft))
  if (canGoOn && task.metadata.variant === variant) return task
  await task.stop()
  return undefined
}

/**
 * Pauses a task that a later transfer may continue. Not every host allows that; the next `list`
 * shows whether the system kept the task.
 */
function keepForLater(task: Task) {
  pauses = Promise.allSettled([pauses, task.pause()])
  leftovers = undefined
}

export const discardLeftovers: DiscardLeftovers = async () => {
  leftovers ??= list()
  const tasks = await leftovers
  const stops = [...tasks.values()].map((task) => task.stop())
  tasks.clear()
  await Promise.allSettled(stops)
}

/** Android finishes a transfer after the app has ended, but then lists it as paused. */
const isComplete = ({ state, bytesDownloaded, bytesTotal }: Task) =>
  !isIOS && state === 'PAUSED' && bytesTotal > 0 && bytesDownloaded === bytesTotal

/**
 * False for a login page or an error report, either of which may come with status 200. This reads the file,
 * because the `Content-Type` is unknown if the response came while the app was not running.
 */
function isRequestedFile(uri: string) {
  const handle = new File(uri).open(FileMode.ReadOnly)
  const start = new TextDecoder().decode(handle.readBytesSync(1000))
  handle.close()
  return start !== '' && (!/^\s*[<{]/.test(start) || start.includes('<svg'))
}

const follow = (task: Task, transfer: Transfer, requestedAt: number) =>
  new Promise<void>((resolve, reject) => {
    const { signal, onProgress, onQueued, isNeededLater } = transfer
    // An adopted task may have ended since it was listed, and would never report again.
    if (task.state === 'DONE') return resolve()
    if (task.state === 'FAILED') return reject(new Error('The transfer has failed'))

    function stop() {
      // The total is known once the transfer has begun. Before that there is nothing to keep.
      if (task.bytesTotal !== 0 && isNeededLater?.()) keepForLater(task)
      else task.stop().catch(reject)
      reject(new Error('The transfer was stopped'))
    }
    if (signal.aborted) return stop()
    signal.addEventListener('abort', stop)
    task.progress(onProgress).done(() => {
      signal.removeEventListener('abort', stop)
      resolve()
    })
    task.error(({ errorCode }) => {
      signal.removeEventListener('abort', stop)
      // The systems' own codes lie outside the range of HTTP's.
      const code = errorCode >= 400 && errorCode < 600 ? errorCode : undefined
      if (code && Date.now() - requestedAt > URL_LIFETIME_MS) reject(new ExpiredUrlError())
      else reject(Object.assign(new Error('The transfer has failed'), { code }))
    })
    if (task.state === 'PENDING') task.start()
    if (task.state === 'PAUSED') task.resume().catch(reject)
    // iOS runs four at a time, also while the app is suspended. Those that are started only then may
    // have to wait for Wi-Fi and power.
    if (isIOS) onQueued()
  })

export const download: Download = async (transfer) => {
  const { id, variant, title, url, headers, destination } = transfer
  const draft = [destination, variant, 'part'].filter(Boolean).join('.')
  const adopted = await adopt(transfer, draft)
  followed.add(id)
  try {
    await files.makeFolder(destination.slice(0, destination.lastIndexOf('/')))
    const uri = await files.playable(draft)
    const metadata = { variant, notificationTitle: title }
    const task = { id, metadata, url, headers, destination: decodeURI(uri) }
    // If iOS has finished a transfer while the app was not running, only the file shows it.
    const hasArrived = adopted ? isComplete(adopted) : isIOS && (await files.exists(draft))
    if (!hasArrived) {
      await follow(adopted ?? createDownloadTask(task), transfer, adopted ? 0 : Date.now())
    }
    if (!isRequestedFile(uri)) {
      await files.remove(draft)
      throw new Error('This is not the file')
    }
    await files.move(draft, destination)
  } finally {
    followed.delete(id)
    // An app that iOS woke for a transfer is suspended again as soon as it calls this.
    clearTimeout(followUp)
    if (isIOS) followUp = setTimeout(() => void completeHandler(id), FOLLOW_UP_MS)
  }
}
