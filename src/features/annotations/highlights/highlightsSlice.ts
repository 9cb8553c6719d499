import type { Failure } from '@/core/failure'
import type {
  AnnotationId,
  AnnotationPlace,
  HighlightColor,
  WireHighlight,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createCopyHandlers } from '../offlineCopyHandlers'

declare module '@/core/actions' {
  interface ActionPayloads {
    HIGHLIGHTS_COLORS_SUCCESS: { colors: HighlightColor[] }
    HIGHLIGHT_CREATE_START: undefined
    HIGHLIGHT_CREATE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
    HIGHLIGHT_CREATE_FAILED: { error: Failure }
    HIGHLIGHT_UPDATE_START: { id: AnnotationId }
    HIGHLIGHT_UPDATE_SUCCESS: { id: AnnotationId; highlight: WireHighlight }
    HIGHLIGHT_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    HIGHLIGHT_DELETE_START: { id: AnnotationId }
    HIGHLIGHT_DELETE_SUCCESS: AnnotationPlace & { highlight: WireHighlight }
    HIGHLIGHT_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** Saves the whole offline copy or, with `place`, that chapter's part of it. */
    OFFLINE_HIGHLIGHTS_SAVE: { highlights: WireHighlight[]; place?: ChapterPlace }
  }
}

export interface HighlightsState {
  /** All of the user's highlights. */
  offlineHighlights: WireHighlight[]
  /** Until the copy is complete, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
  /** The service's colours; empty until they are loaded. */
  colors: HighlightColor[]
}

export const initialState: HighlightsState = {
  offlineHighlights: [],
  colors: [],
}

const copy = createCopyHandlers('offlineHighlights')

export const highlightsReducer = processReducers(initialState, [
  createReducer<HighlightsState>({
    HIGHLIGHTS_COLORS_SUCCESS(slice, { colors }) {
      slice.colors = colors
    },

    HIGHLIGHT_CREATE_SUCCESS: (slice, { highlight }) => copy.add(slice, highlight),
    HIGHLIGHT_UPDATE_SUCCESS: (slice, { highlight }) => copy.update(slice, highlight),
    HIGHLIGHT_DELETE_SUCCESS: copy.remove,

    OFFLINE_HIGHLIGHTS_SAVE: (slice, { highlights, place }) => copy.save(slice, highlights, place),

    QUEUED_ACTION_DONE: copy.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: copy.dropTemporary,
  }),
])
