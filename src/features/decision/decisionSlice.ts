import type { Failure } from '@/core/failure'
import {
  finishFlaggedLoad,
  initialLoadedFlagState,
  startFlaggedLoad,
  type LoadedFlagState,
} from '@/core/loadedFlagState'
import { failLoad } from '@/core/loadState'
import type { FollowJesusVerseRecord } from '@/core/records/decision'
import { createReducer, processReducers } from '@/core/reducerUtils'

declare module '@/core/actions' {
  interface ActionPayloads {
    FOLLOW_JESUS_VERSES_START: { bibleId: string }
    FOLLOW_JESUS_VERSES_SUCCESS: { bibleId: string; verses: FollowJesusVerseRecord[] }
    FOLLOW_JESUS_VERSES_FAILED: { bibleId: string; error: Failure }
  }
}

export interface DecisionState {
  /** Serves the decision pages when My Bible has no text. */
  defaultTextBible: string | null
  /** By Bible id. */
  verses: Record<string, { verses?: FollowJesusVerseRecord[]; state: LoadedFlagState }>
}

export const initialState: DecisionState = { defaultTextBible: null, verses: {} }

const entryOf = ({ verses }: DecisionState, bibleId: string) =>
  (verses[bibleId] ??= { state: initialLoadedFlagState() })

export const decisionReducer = processReducers(initialState, [
  createReducer<DecisionState>({
    BIBLE_DEFAULTS_SUCCESS(decision, { defaults }) {
      decision.defaultTextBible = defaults.text
    },
    FOLLOW_JESUS_VERSES_START: (decision, { bibleId }) =>
      startFlaggedLoad(entryOf(decision, bibleId).state),
    FOLLOW_JESUS_VERSES_SUCCESS(decision, { bibleId, verses }) {
      const entry = entryOf(decision, bibleId)
      finishFlaggedLoad(entry.state)
      entry.verses = verses
    },
    FOLLOW_JESUS_VERSES_FAILED: (decision, { bibleId, error }) =>
      failLoad(entryOf(decision, bibleId).state, error),
    RESET_CACHE(decision) {
      decision.verses = {}
    },
  }),
])
