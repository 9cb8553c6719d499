import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { WireHighlight } from '@/core/records/annotation'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { requireUserId } from '@/store/shared/selectors'

import { getPage, pageInfix, placeOf } from '../annotationRequests'
import { annotationChange, annotationCreate } from '../annotationWrites'
import { getColorFilter, mapHighlightColors } from './highlightColors'

type HighlightDraft = Omit<WireHighlight, 'id'>

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createHighlight: HighlightDraft
    updateHighlight: WireHighlight
    deleteHighlight: WireHighlight
  }
}

export async function getColors({ api, dispatch, getState }: ThunkContext) {
  const stored = getState().highlights.colors
  if (stored.length > 0) return stored
  const colors = await api.highlightColors()
  dispatch(action('HIGHLIGHTS_COLORS_SUCCESS', { colors }))
  return colors
}

interface HighlightsRequest {
  retrievalType?: DataRetrievalTypes
  /** One of `usedHighlightColors`. */
  color?: string
  searchText?: string
}

const typeOf = ({ retrievalType = DataRetrievalTypes.INITIAL_PAGE }: HighlightsRequest) =>
  retrievalType

export const getHighlights = createThunk({
  async onStart(request: HighlightsRequest, context) {
    const colors = await getColors(context)
    const params = {
      page: getPage(typeOf(request), context.getState().highlights.state.meta),
      query: request.searchText ?? '',
      ...(request.color && { color: getColorFilter(request.color, colors) }),
    }
    const { data, meta } = await context.api.highlightsGet(
      requireUserId(context.getState()),
      params,
    )
    return { highlights: mapHighlightColors(data), meta: meta.pagination }
  },
  actions: [
    (request) => action(`HIGHLIGHTS${pageInfix[typeOf(request)]}_START`),
    (page, request) => action(`HIGHLIGHTS${pageInfix[typeOf(request)]}_SUCCESS`, page),
    (error) => action('HIGHLIGHTS_FAILED', { error }),
  ],
})

export const createHighlight = annotationCreate<HighlightDraft, WireHighlight>('Highlight', {
  async send(api, userId, draft, options) {
    const { data } = await api.highlightCreate(userId, draft, options)
    const [platformRecord] = [data.hlxData].flat()
    return { ...draft, ...platformRecord, id: data.id }
  },
  toWaiting: (draft, id) => ({ ...draft, id }),
  succeeded: (highlight) =>
    action('HIGHLIGHT_CREATE_SUCCESS', { ...placeOf(highlight), highlight }),
})

export const updateHighlight = annotationChange<WireHighlight>('Highlight', 'UPDATE', {
  send: (api, userId, highlight) => api.highlightUpdate(userId, highlight),
  succeeded: (highlight) => action('HIGHLIGHT_UPDATE_SUCCESS', { id: highlight.id, highlight }),
})

export const deleteHighlight = annotationChange<WireHighlight>('Highlight', 'DELETE', {
  send: (api, userId, { id }) => api.highlightDelete(userId, id),
  succeeded: (highlight) =>
    action('HIGHLIGHT_DELETE_SUCCESS', { ...placeOf(highlight), highlight }),
})
