import { JSON_FILES_PATH } from '@/core/constants'
import { debounce } from '@/core/utils/debounce'
import { log } from '@/core/utils/log'
import { whenIdle } from '@/core/utils/whenIdle'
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

const QUIET_TIME = 5000

/** These caches are large and change in bursts, each of which leads to one write, in an idle moment. */
const writeWhenQuiet = (name: string, select: (state: RootState) => unknown) =>
  debounce(async (getState: () => RootState) => {
    await whenIdle()
    await writeJsonCache(name, () => select(getState()))
  }, QUIET_TIME)

export const updateBibleJsonStoredFile = writeWhenQuiet('bibles', ({ bibles }) => bibles.bibles)

export const updateBooksJsonStoredFile = writeWhenQuiet('books', ({ bibles }) => bibles.books)

export const updateCountriesJsonStoredFile = writeWhenQuiet(
  'countries',
  ({ countries }) => countries,
)

export const updateLanguagesJsonStoredFile = writeWhenQuiet(
  'languages',
  ({ languages }) => languages,
)

/** An earlier version's file holds the user's annotations, which must not outlive the session. */
export const deleteBooksJsonStoredFile = () => inTurn(() => files.remove(pathOf('books')))

export const deleteJsonCaches = () => inTurn(() => files.remove(JSON_FILES_PATH))
