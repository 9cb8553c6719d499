import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { finishLoad, initialItemState } from '@/core/loadState'
import type {
  AnnotationId,
  AnnotationPlace,
  Highlight,
  HighlightColor,
  WireHighlight,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import * as lists from '../annotationLists'
import { temporaryRecordsTable } from '../temporaryRecordsTable'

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

export const highlightsReducer = processReducers(initialState, [
  createReducer<HighlightsState>({
    HIGHLIGHTS_COLORS_SUCCESS(slice, { colors }) {
      slice.colors = colors
    },
    HIGHLIGHTS_START: lists.startList,
    HIGHLIGHTS_SUCCESS(slice, { highlights }) {
      slice.highlights = highlights.map(initialItemState)
      finishLoad(slice.state)
    },
    HIGHLIGHTS_FAILED: lists.failList,

    HIGHLIGHT_CREATE_SUCCESS(slice, { highlight }) {
      slice.highlights = lists.withRecord(slice.highlights, initialItemState(highlight))
      slice.offlineHighlights = lists.withRecord(slice.offlineHighlights, highlight)
    },

    HIGHLIGHT_UPDATE_START: ({ highlights }, { id }) =>
      lists.setItemState(highlights, id, { updating: true, error: false }),
    HIGHLIGHT_UPDATE_SUCCESS(slice, { highlight }) {
      lists.updateItem(slice.highlights, highlight)
      lists.updateInCopy(slice.offlineHighlights, highlight)
    },
    HIGHLIGHT_UPDATE_FAILED: ({ highlights }, { id, error }) =>
      lists.setItemState(highlights, id, { updating: false, error }),

    HIGHLIGHT_DELETE_START: ({ highlights }, { id }) =>
      lists.setItemState(highlights, id, { deleting: true, error: false }),
    HIGHLIGHT_DELETE_SUCCESS(slice, { id }) {
      slice.highlights = slice.highlights.filter((entry) => entry.id !== id)
      slice.offlineHighlights = slice.offlineHighlights.filter((entry) => entry.id !== id)
    },
    HIGHLIGHT_DELETE_FAILED: ({ highlights }, { id, error }) =>
      lists.setItemState(highlights, id, { deleting: false, tempDeleted: false, error }),

    OFFLINE_HIGHLIGHTS_SAVE(slice, { highlights, place }) {
      slice.offlineHighlights = lists.replaceInCopy(slice.offlineHighlights, highlights, place)
      if (!place) slice.hasWholeCopy = true
    },
  }),
  temporaryRecordsTable('highlights'),
  temporaryRecordsTable('offlineHighlights'),
])
