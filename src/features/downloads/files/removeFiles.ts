import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { BibleDownloadState } from '@/core/records/download'
import { inTurn } from '@/core/utils/inTurn'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

import { downloadPaths } from './downloadPaths'

/** All users of the device share the files, so other users' records may need them too. */
const getOthersRecords = ({ downloads }: RootState, bibleId: string) =>
  Object.entries(downloads.bibles).flatMap(([userId, records]): BibleDownloadState[] => {
    const record = userId !== downloads.currentUserId && records[bibleId]
    return record ? [record] : []
  })

export const isDownloadedByOthers = (
  state: RootState,
  { bibleId, bookId, chapter }: ChapterPlace,
) =>
  getOthersRecords(state, bibleId).some(
    ({ books }) => books.byId[bookId]?.chapters[chapter]?.downloaded,
  )

/**
 * The book's folder or, if other users have downloaded part of the book, the folders of the
 * chapters that they don't have.
 */
export function getRemovableBookFolders(state: RootState, place: BookPlace) {
  const held = getOthersRecords(state, place.bibleId)
    .map(({ books }) => books.byId[place.bookId])
    .find((book) => book?.percentageDownloaded)
  if (!held) return [downloadPaths.book(place)]
  return Object.keys(held.chapters)
    .map((chapter) => ({ ...place, chapter: Number(chapter) }))
    .filter((chapter) => !isDownloadedByOthers(state, chapter))
    .map(downloadPaths.chapter)
}

export function getRemovableBibleFolders(state: RootState, bibleId: string) {
  const held = getOthersRecords(state, bibleId).find((record) => record.percentageDownloaded)
  if (!held) return [downloadPaths.bible(bibleId)]
  return Object.keys(held.books.byId).flatMap((bookId) =>
    getRemovableBookFolders(state, { bibleId, bookId }),
  )
}

/** Never rejects: the records are deleted already, and a leftover file only takes up space. */
export async function removeFiles(getPaths: () => string[]) {
  try {
    await Promise.all(getPaths().map((path) => inTurn(path, () => files.remove(path))))
  } catch (error) {
    log('Downloaded files not removed', error)
  }
}
