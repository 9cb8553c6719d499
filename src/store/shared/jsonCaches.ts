import { JSON_FILES_PATH } from '@/core/constants'
import { debounce } from '@/core/utils/debounce'
import { inTurn } from '@/core/utils/inTurn'
import { log } from '@/core/utils/log'
import { whenIdle } from '@/core/utils/whenIdle'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

const pathOf = (name: string) => `${JSON_FILES_PATH}/${name}.json`

const change = (path: string, work: () => Promise<void>) =>
  inTurn(path, work).catch((error: unknown) => log('Cache file failure', error))

const QUIET_TIME = 5000

/** Several changes in a row lead to one write, in an idle moment: the records are large. */
const writeWhenQuiet = (name: string, select: (state: RootState) => unknown) =>
  debounce(async (getState: () => RootState) => {
    await whenIdle()
    const path = pathOf(name)
    await change(path, () => files.writeText(path, JSON.stringify(select(getState()))))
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
export const deleteBooksCache = () => change(pathOf('books'), () => files.remove(pathOf('books')))

export const deleteJsonCaches = () => change(JSON_FILES_PATH, () => files.remove(JSON_FILES_PATH))
