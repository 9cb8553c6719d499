import { getMyBibleId } from '@/features/catalogue/bibleSelectors'
import { getBibleDownload } from '@/features/downloads/downloadSelectors'
import type { RootState } from '@/store/rootState'
import { getIsConnected } from '@/store/shared/selectors'

/** Without a connection there is something to search only in downloaded chapters. */
export function getCanSearchMyBible(state: RootState) {
  if (getIsConnected(state)) return true
  const books = getBibleDownload(state, getMyBibleId(state))?.books.byId ?? {}
  return Object.values(books).some(({ chapters }) =>
    Object.values(chapters).some(({ downloaded }) => downloaded),
  )
}
