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

const QUIET_TIME = 5000

/** Several changes in a row lead to one write, in an idle moment: the records are large. */
const writeWhenQuiet = (name: string, select: (state: RootState) => unknown) =>
  debounce(async (getState: () => RootState) => {
    await whenIdle()
    await inTurn(() => files.writeText(pathOf(name), JSON.stringify(select(getState()))))
  }, QUIET_TIME)

/** Call one after a change to its record. */
export const jsonCaches = {
  bibles: writeWhenQuiet('bibles', ({ bibles }) => bibles.bibles),
  books: writeWhenQuiet('books', ({ bibles }) => bibles.books),
  countries: writeWhenQuiet('countries', ({ countries }) => countries),
  films: writeWhenQuiet('films', ({ films }) => films),
  languages: writeWhenQuiet('languages', ({ languages }) => languages),
}

/** An earlier version's file holds the user's annotations, which must not outlive the session. */
export const deleteBooksCache = () => inTurn(() => files.remove(pathOf('books')))

export const deleteJsonCaches = () => inTurn(() => files.remove(JSON_FILES_PATH))
