import { JSON_FILES_PATH } from '@/core/constants'
import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

const pathOf = (name: string) => `${JSON_FILES_PATH}/${name}.json`

let lastTask = Promise.resolve()

/** One at a time, so that a slow write cannot bring back a file that was deleted after it. */
function inTurn(task: () => Promise<void>) {
  lastTask = lastTask.then(task).catch((error: unknown) => log('Cache file failure', error))
  return lastTask
}

/** Writes what `read` returns at the time of the write. Never rejects: the file is only a cache. */
export const writeJsonCache = (name: string, read: () => unknown) =>
  inTurn(() => files.writeText(pathOf(name), JSON.stringify(read())))

export async function readJsonCache(name: string) {
  await lastTask
  try {
    const cache: unknown = JSON.parse(await files.readText(pathOf(name)))
    return isRecord(cache) && Object.keys(cache).every(isSafeKey) ? cache : undefined
  } catch {
    // A missing or corrupt cache file only means that the data is refetched.
    return undefined
  }
}

export const updateBibleJsonStoredFile = (getState: () => RootState) =>
  writeJsonCache('bibles', () => getState().bibles.bibles)

export const updateBooksJsonStoredFile = (getState: () => RootState) =>
  writeJsonCache('books', () => getState().bibles.books)

/** The books' chapters hold the user's annotations, which must not outlive the session. */
export const deleteBooksJsonStoredFile = () => inTurn(() => files.remove(pathOf('books')))

export const deleteJsonCaches = () => inTurn(() => files.remove(JSON_FILES_PATH))
