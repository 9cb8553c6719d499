import type { ChapterPlace } from '@/core/records/bible'
import type { BibleDownloadState } from '@/core/records/download'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

import { inTurn } from './inTurn'

/** The files are shared by all users of the device, so these records may need them too. */
export const getOthersRecords = ({ downloads }: RootState, bibleId: string) =>
  Object.entries(downloads.bibles).flatMap(([userId, records]): BibleDownloadState[] => {
    const record = userId !== downloads.currentUserId && records[bibleId]
    return record ? [record] : []
  })

export const isHeldByOthers = (state: RootState, { bibleId, bookId, chapter }: ChapterPlace) =>
  getOthersRecords(state, bibleId).some(
    ({ books }) => books.byId[bookId]?.chapters[chapter]?.downloaded,
  )

/** Never rejects: the records are gone by then, and a leftover only takes up space. */
export async function removeFiles(getPaths: () => string[]) {
  try {
    await Promise.all(getPaths().map((path) => inTurn(path, () => files.remove(path))))
  } catch (error) {
    log('Downloaded files not removed', error)
  }
}
