import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { WireHighlight } from '@/core/records/annotation'
import { createTempId } from '@/core/temporaryIds'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'

import {
  announceChange,
  askForUser,
  getPage,
  pageInfix,
  placeOf,
  sendOrQueue,
} from './annotationRequests'
import { getColorFilter, mapHighlightColors } from './highlightColors'

type HighlightDraft = Omit<WireHighlight, 'id'>

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createHighlight: HighlightDraft
    updateHighlight: WireHighlight
    deleteHighlight: WireHighlight
  }
}

async function getColors({ api, dispatch, getState }: ThunkContext) {
  const stored = getState().highlights.colors
  if (stored.length > 0) return stored
  const answer = await api.highlightColors()
  const colors = Array.isArray(answer) ? answer : []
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
    const { data, meta } = await askForUser(context, (userId) =>
      context.api.highlightsGet(userId, params),
    )
    return { highlights: mapHighlightColors(data), meta: meta.pagination }
  },
  actions: [
    (request) => action(`HIGHLIGHTS${pageInfix[typeOf(request)]}_START`),
    (page, request) => action(`HIGHLIGHTS${pageInfix[typeOf(request)]}_SUCCESS`, page),
    (error) => action('HIGHLIGHTS_FAILED', { error }),
  ],
})

export const createHighlight = createThunk({
  async onStart(draft: HighlightDraft, context): Promise<WireHighlight> {
    if (mustQueue(context.getState())) {
      const id = createTempId()
      context.dispatch(
        addActionToQueue({ action: 'createHighlight', args: [draft], filterValue: id }),
      )
      return { ...draft, id }
    }
    const { data } = await askForUser(context, (userId) =>
      context.api.highlightCreate(userId, draft),
    )
    const [platformRecord] = [data.hlxData].flat()
    return { ...draft, ...platformRecord, id: Number(data.id) }
  },
  actions: [
    () => action('HIGHLIGHT_CREATE_START'),
    (highlight) => action('HIGHLIGHT_CREATE_SUCCESS', { ...placeOf(highlight), highlight }),
    (error) => action('HIGHLIGHT_CREATE_FAILED', { error }),
  ],
  onSuccess: announceChange('Highlights'),
})

export const updateHighlight = createThunk({
  onStart: (highlight: WireHighlight, context) =>
    sendOrQueue(context, (userId) => context.api.highlightUpdate(userId, highlight), {
      action: 'updateHighlight',
      args: [highlight],
      filterValue: highlight.id,
      swapAction: 'createHighlight',
    }),
  actions: [
    ({ id }) => action('HIGHLIGHT_UPDATE_START', { id }),
    (_, highlight) => action('HIGHLIGHT_UPDATE_SUCCESS', { id: highlight.id, highlight }),
    (error, { id }) => action('HIGHLIGHT_UPDATE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Highlights'),
})

export const deleteHighlight = createThunk({
  onStart: (highlight: WireHighlight, context) =>
    sendOrQueue(context, (userId) => context.api.highlightDelete(userId, highlight.id), {
      action: 'deleteHighlight',
      args: [highlight],
      filterValue: highlight.id,
      filterActions: ['createHighlight', 'updateHighlight'],
    }),
  actions: [
    ({ id }) => action('HIGHLIGHT_DELETE_START', { id }),
    (_, highlight) => action('HIGHLIGHT_DELETE_SUCCESS', { ...placeOf(highlight), highlight }),
    (error, { id }) => action('HIGHLIGHT_DELETE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Highlights'),
})
