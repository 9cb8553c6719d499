import { DataRetrievalTypes } from './appTypes'
import type { Failure } from './failure'
import {
  failLoad,
  finishLoad,
  initialLoadState,
  initialPaginationState,
  type LoadState,
  type PageMeta,
  type PaginationState,
} from './loadState'

/** The state of a paged list to which the user can add. */
export type EditableListState = LoadState & PaginationState

export const initialEditableListState = (): EditableListState => ({
  ...initialLoadState,
  ...initialPaginationState(),
})

const busyFlags = {
  [DataRetrievalTypes.INITIAL_PAGE]: 'loading',
  [DataRetrievalTypes.NEXT_PAGE]: 'loadingMore',
  [DataRetrievalTypes.REFRESH]: 'refreshing',
} as const

type PageRequest = { retrievalType: DataRetrievalTypes }

export function startPage(state: EditableListState, { retrievalType }: PageRequest) {
  Object.assign(state, { [busyFlags[retrievalType]]: true, error: false, retryTime: 0 })
}

/**
 * Returns whether to add the page to the list. False for a page that was requested before a refresh
 * has shortened the list: adding it would leave a gap.
 */
export function finishPage(
  state: EditableListState,
  { retrievalType, meta }: PageRequest & { meta: PageMeta },
) {
  const isNext = retrievalType === DataRetrievalTypes.NEXT_PAGE
  state[busyFlags[retrievalType]] = false
  if (isNext && meta.currentPage > state.meta.currentPage + 1) return false
  state.meta = meta
  if (!isNext) finishLoad(state)
  return true
}

export function failPage(
  state: EditableListState,
  { retrievalType, error }: PageRequest & { error: Failure },
) {
  state[busyFlags[retrievalType]] = false
  failLoad(state, error)
}
