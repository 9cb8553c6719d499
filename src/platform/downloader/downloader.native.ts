import {
  completeHandler,
  createDownloadTask,
  getExistingDownloadTasks,
} from '@kesha-antonov/react-native-background-downloader'

import { files } from '../files/files'
import { isIOS } from '../os/os'
import { isMessage } from './isMessage'
import type { Download, Transfer } from './types'

/** The queue asks the service about its next file before it starts the transfer. */
const FOLLOW_UP_MS = 10_000

type Task = ReturnType<typeof createDownloadTask>

let survivors: Promise<Map<string, Task>> | undefined

/** The task of this id that the system has kept going since an earlier launch. */
async function adopt(id: string) {
  survivors ??= getExistingDownloadTasks().then(
    (tasks) => new Map(tasks.map((task) => [task.id, task])),
    // Without the list, their files are fetched again.
    () => new Map<string, Task>(),
  )
  const tasks = await survivors
  const task = tasks.get(id)
  tasks.delete(id)
  return task
}

const follow = (task: Task, { signal, onProgress }: Transfer) =>
  new Promise<void>((resolve, reject) => {
    // An adopted task may have ended since it was listed, and would never report again.
    if (task.state === 'DONE') return resolve()
    if (task.state === 'FAILED') return reject(new Error('The transfer has failed'))

    function stop() {
      task.stop().catch(reject)
      reject(new Error('The transfer was stopped'))
    }
    if (signal.aborted) return stop()
    signal.addEventListener('abort', stop)
    // Judged at the end: a refusal also begins like this, and its status comes only then.
    let contentType: string | null | undefined
    task.begin(({ headers }) => {
      contentType = Object.entries(headers).find(([name]) => /^content-type$/i.test(name))?.[1]
    })
    task.progress(onProgress).done(({ bytesDownloaded }) => {
      signal.removeEventListener('abort', stop)
      if (bytesDownloaded === 0 || isMessage(contentType)) reject(new Error('This is not the file'))
      else resolve()
    })
    task.error(({ errorCode }) => {
      signal.removeEventListener('abort', stop)
      // The systems' own codes lie outside the range of HTTP's.
      const code = errorCode >= 400 && errorCode < 600 ? errorCode : undefined
      reject(Object.assign(new Error('The transfer has failed'), { code }))
    })
    if (task.state === 'PENDING') task.start()
    if (task.state === 'PAUSED') task.resume().catch(reject)
  })

/** The URL of an older task may have expired: a refusal of it says nothing about the new one. */
const takeOver = (task: Task, transfer: Transfer) =>
  follow(task, transfer).catch(() => {
    throw new Error('The earlier transfer has failed')
  })

export const download: Download = async (transfer) => {
  const { id, url, headers, destination } = transfer
  const draft = `${destination}.part`
  const adopted = await adopt(id)
  try {
    await files.makeFolder(destination.slice(0, destination.lastIndexOf('/')))
    const target = decodeURI(await files.playable(draft))
    if (adopted) await takeOver(adopted, transfer)
    else await follow(createDownloadTask({ id, url, headers, destination: target }), transfer)
    await files.move(draft, destination)
  } finally {
    // An app that iOS woke for a transfer is suspended again as soon as it calls this.
    if (isIOS) setTimeout(() => void completeHandler(id), FOLLOW_UP_MS)
  }
}
