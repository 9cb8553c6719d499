import {
  initialLoadState,
  initialPaginationState,
  type LoadState,
  type PaginationState,
} from './loadState'

/** The state of a paged list to which the user can add. */
export type EditableListState = LoadState & PaginationState

export const initialEditableListState = (): EditableListState => ({
  ...initialLoadState,
  ...initialPaginationState(),
})
