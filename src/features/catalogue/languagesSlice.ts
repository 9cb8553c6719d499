import { createState, type LoadState } from '@/core/loadState'
import type { Language } from '@/core/records/place'
import { processReducers } from '@/core/reducerUtils'

export interface LanguageList {
  languages: Language[]
  languagesCount: number
  state: LoadState
}

export interface LanguagesState extends LanguageList {
  /** By two-letter country code; an entry exists from the start of its first load. */
  countryLanguages: Record<string, LanguageList>
  videoLanguages: LanguageList
}

const emptyLanguageList = (): LanguageList => createState({ languages: [], languagesCount: 0 })

export const initialState: LanguagesState = {
  ...emptyLanguageList(),
  countryLanguages: {},
  videoLanguages: emptyLanguageList(),
}

export const languagesReducer = processReducers(initialState, [])
