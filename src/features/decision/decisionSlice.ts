import type { Failure } from '@/core/failure'
import { initialLoadedFlagState, type LoadedFlagState } from '@/core/loadedFlagState'
import { failLoad, finishLoad, startLoad } from '@/core/loadState'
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
    FOLLOW_JESUS_VERSES_START(decision, { bibleId }) {
      const { state } = entryOf(decision, bibleId)
      startLoad(state)
      state.loaded = false
    },
    FOLLOW_JESUS_VERSES_SUCCESS(decision, { bibleId, verses }) {
      const entry = entryOf(decision, bibleId)
      finishLoad(entry.state)
      entry.state.loaded = true
      entry.verses = verses
    },
    FOLLOW_JESUS_VERSES_FAILED: (decision, { bibleId, error }) =>
      failLoad(entryOf(decision, bibleId).state, error),
    RESET_CACHE(decision) {
      decision.verses = {}
    },
  }),
])
