import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { BibleDownloadState } from '@/core/records/download'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

import { downloadPaths } from './downloadPaths'
import { inTurn } from './inTurn'

/** The files are shared by all users of the device, so these records may need them too. */
const getOthersRecords = ({ downloads }: RootState, bibleId: string) =>
  Object.entries(downloads.bibles).flatMap(([userId, records]): BibleDownloadState[] => {
    const record = userId !== downloads.currentUserId && records[bibleId]
    return record ? [record] : []
  })

export const isHeldByOthers = (state: RootState, { bibleId, bookId, chapter }: ChapterPlace) =>
  getOthersRecords(state, bibleId).some(
    ({ books }) => books.byId[bookId]?.chapters[chapter]?.downloaded,
  )

/** A book's folder or, if another user holds some of it, the folders of its other chapters. */
export function getUnheldOfBook(state: RootState, place: BookPlace) {
  const held = getOthersRecords(state, place.bibleId)
    .map(({ books }) => books.byId[place.bookId])
    .find((book) => book?.percentageDownloaded)
  if (!held) return [downloadPaths.book(place)]
  return Object.keys(held.chapters)
    .map((chapter) => ({ ...place, chapter: Number(chapter) }))
    .filter((chapter) => !isHeldByOthers(state, chapter))
    .map(downloadPaths.chapter)
}

export function getUnheldOfBible(state: RootState, bibleId: string) {
  const held = getOthersRecords(state, bibleId).find((record) => record.percentageDownloaded)
  if (!held) return [downloadPaths.bible(bibleId)]
  return Object.keys(held.books.byId).flatMap((bookId) =>
    getUnheldOfBook(state, { bibleId, bookId }),
  )
}

/** Never rejects: the records are gone by then, and a leftover only takes up space. */
export async function removeFiles(getPaths: () => string[]) {
  try {
    await Promise.all(getPaths().map((path) => inTurn(path, () => files.remove(path))))
  } catch (error) {
    log('Downloaded files not removed', error)
  }
}
