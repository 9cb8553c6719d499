import type { FollowJesusVerseRecord } from '@/core/records/decision'
import { createReducer, processReducers } from '@/core/reducerUtils'

import type { LoadedFlagState } from './loadedFlagState'

export interface DecisionState {
  /** Serves the decision pages when My Bible has no text. */
  defaultTextBible: string | null
  /** By Bible id. */
  verses: Record<string, { verses?: FollowJesusVerseRecord[]; state: LoadedFlagState }>
}

export const initialState: DecisionState = { defaultTextBible: null, verses: {} }

export const decisionReducer = processReducers(initialState, [
  createReducer<DecisionState>({
    BIBLE_DEFAULTS_SUCCESS(decision, { defaults }) {
      decision.defaultTextBible = defaults.text
    },
    RESET_CACHE(decision) {
      decision.verses = {}
    },
  }),
])
