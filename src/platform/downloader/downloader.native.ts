import {
  completeHandler,
  createDownloadTask,
  getExistingDownloadTasks,
} from '@kesha-antonov/react-native-background-downloader'

import { files } from '../files/files'
import type { Download, Transfer } from './types'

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
    function stop() {
      task.stop().catch(reject)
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
      reject(Object.assign(new Error('The transfer has failed'), { code }))
    })
    if (task.state === 'PENDING') task.start()
    if (task.state === 'PAUSED') task.resume().catch(reject)
  })

export const download: Download = async (transfer) => {
  const { id, url, headers, destination } = transfer
  const draft = `${destination}.part`
  const adopted = await adopt(id)
  try {
    if (adopted?.state !== 'DONE') {
      await files.makeFolder(destination.slice(0, destination.lastIndexOf('/')))
      const target = decodeURI(await files.playable(draft))
      const task = adopted ?? createDownloadTask({ id, url, headers, destination: target })
      await follow(task, transfer)
    }
    await files.move(draft, destination)
  } finally {
    // iOS waits for this before it suspends an app that it woke for the transfer.
    void completeHandler(id)
  }
}
