import { action } from '@/core/actions'
import type { WireHighlight } from '@/core/records/annotation'
import type { ThunkContext } from '@/core/thunkUtils'

import { placeOf } from '../annotationRecords'
import { makeChangeThunk, makeCreateThunk } from '../makeAnnotationThunks'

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

export const createHighlight = makeCreateThunk<HighlightDraft, WireHighlight>('Highlight', {
  async send(api, userId, draft, options) {
    const { data } = await api.highlightCreate(userId, draft, options)
    const [platformRecord] = [data.hlxData].flat()
    // The platform's record can lack the colour, which the schema then sets to yellow.
    const { highlightedColor } = draft
    return { ...draft, ...platformRecord, highlightedColor, id: data.id }
  },
  toRecord: (draft, id) => ({ ...draft, id }),
  succeeded: (highlight) =>
    action('HIGHLIGHT_CREATE_SUCCESS', { ...placeOf(highlight), highlight }),
})

export const updateHighlight = makeChangeThunk<WireHighlight>('Highlight', 'UPDATE', {
  send: (api, userId, highlight) => api.highlightUpdate(userId, highlight),
  succeeded: (highlight) => action('HIGHLIGHT_UPDATE_SUCCESS', { id: highlight.id, highlight }),
})

export const deleteHighlight = makeChangeThunk<WireHighlight>('Highlight', 'DELETE', {
  send: (api, userId, { id }) => api.highlightDelete(userId, id),
  succeeded: (highlight) =>
    action('HIGHLIGHT_DELETE_SUCCESS', { ...placeOf(highlight), highlight }),
})
