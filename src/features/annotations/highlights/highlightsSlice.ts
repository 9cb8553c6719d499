import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import type {
  AnnotationId,
  AnnotationPlace,
  Highlight,
  HighlightColor,
  WireHighlight,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createListHandlers } from '../annotationLists'

declare module '@/core/actions' {
  interface ActionPayloads {
    HIGHLIGHTS_COLORS_SUCCESS: { colors: HighlightColor[] }
    HIGHLIGHTS_START: undefined
    HIGHLIGHTS_SUCCESS: { highlights: WireHighlight[] }
    HIGHLIGHTS_FAILED: { error: Failure }
    HIGHLIGHT_CREATE_START: undefined
    HIGHLIGHT_CREATE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
    HIGHLIGHT_CREATE_FAILED: { error: Failure }
    HIGHLIGHT_UPDATE_START: { id: AnnotationId }
    HIGHLIGHT_UPDATE_SUCCESS: { id: AnnotationId; highlight: WireHighlight }
    HIGHLIGHT_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    HIGHLIGHT_DELETE_START: { id: AnnotationId }
    HIGHLIGHT_DELETE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
    HIGHLIGHT_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** The whole offline copy, or with `place` that chapter's part of it. */
    OFFLINE_HIGHLIGHTS_SAVE: { highlights: WireHighlight[]; place?: ChapterPlace }
  }
}

export interface HighlightsState {
  /** The first page, for the library search. */
  highlights: Highlight[]
  /** All of the user's highlights, for use without a connection. */
  offlineHighlights: WireHighlight[]
  /** Until the copy was fetched whole, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
  /** The service's colours; empty until they are loaded. */
  colors: HighlightColor[]
  state: EditableListState
}

export const initialState: HighlightsState = {
  highlights: [],
  offlineHighlights: [],
  colors: [],
  state: initialEditableListState(),
}

const lists = createListHandlers('highlights', 'offlineHighlights')

export const highlightsReducer = processReducers(initialState, [
  createReducer<HighlightsState>({
    HIGHLIGHTS_COLORS_SUCCESS(slice, { colors }) {
      slice.colors = colors
    },

    HIGHLIGHTS_START: lists.startLoad,
    HIGHLIGHTS_SUCCESS: (slice, { highlights }) => lists.receive(slice, highlights),
    HIGHLIGHTS_FAILED: lists.failLoad,

    HIGHLIGHT_CREATE_SUCCESS: (slice, { highlight }) => lists.add(slice, highlight),

    HIGHLIGHT_UPDATE_START: lists.startUpdate,
    HIGHLIGHT_UPDATE_SUCCESS: (slice, { highlight }) => lists.update(slice, highlight),
    HIGHLIGHT_UPDATE_FAILED: lists.failUpdate,

    HIGHLIGHT_DELETE_START: lists.startDelete,
    HIGHLIGHT_DELETE_SUCCESS: lists.remove,
    HIGHLIGHT_DELETE_FAILED: lists.failDelete,

    OFFLINE_HIGHLIGHTS_SAVE: (slice, { highlights, place }) =>
      lists.saveCopy(slice, highlights, place),

    QUEUED_ACTION_DONE: lists.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: lists.dropTemporary,
  }),
])
