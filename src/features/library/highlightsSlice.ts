import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type {
  AnnotationPlace,
  DeletionMark,
  Highlight,
  HighlightColor,
  WireHighlight,
} from '@/core/records/annotation'
import { processReducers } from '@/core/reducerUtils'

import { temporaryRecordsTable } from './temporaryRecordsTable'

declare module '@/core/actions' {
  interface ActionPayloads {
    HIGHLIGHT_CREATE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
    HIGHLIGHT_DELETE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
  }
}

export interface HighlightsState {
  highlights: Highlight[]
  markedForDeletion: DeletionMark[]
  /** All of the user's highlights, for use without a connection. */
  offlineHighlights: WireHighlight[]
  /** The service's colours; empty until they are loaded. */
  colors: HighlightColor[]
  state: EditableListState
}

export const initialState: HighlightsState = {
  highlights: [],
  markedForDeletion: [],
  offlineHighlights: [],
  colors: [],
  state: initialEditableListState(),
}

export const highlightsReducer = processReducers(initialState, [
  temporaryRecordsTable('highlights'),
])
