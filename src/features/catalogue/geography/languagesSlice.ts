import type { Failure } from '@/core/failure'
import {
  createState,
  failLoad,
  finishLoad,
  startLoad,
  type LoadState,
  type PageMeta,
} from '@/core/loadState'
import type { Language, WireLanguage } from '@/core/records/geography'
import { createReducer, processReducers } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'

declare module '@/core/actions' {
  interface ActionPayloads {
    LANGUAGES_START: undefined
    LANGUAGES_SUCCESS: { languages: WireLanguage[]; meta: { pagination: PageMeta } }
    LANGUAGES_FAILED: { error: Failure }
    COUNTRY_LANGUAGES_START: { id: string }
    COUNTRY_LANGUAGES_SUCCESS: { id: string; languages: WireLanguage[] }
    COUNTRY_LANGUAGES_FAILED: { id: string; error: Failure }
    VIDEO_LANGUAGES_START: undefined
    VIDEO_LANGUAGES_SUCCESS: { languages: WireLanguage[] }
    VIDEO_LANGUAGES_FAILED: { error: Failure }
  }
}

interface LanguageList {
  languages: Language[]
  languagesCount: number
  state: LoadState
}

export interface LanguagesState extends LanguageList {
  /** Whether `languages` are all that the platform has, rather than its first page. */
  isWhole: boolean
  /** By two-letter country code; an entry exists from the start of its first load. */
  countryLanguages: Record<string, LanguageList>
  videoLanguages: LanguageList
}

const emptyLanguageList = (): LanguageList => createState({ languages: [], languagesCount: 0 })

export const initialState: LanguagesState = {
  ...emptyLanguageList(),
  isWhole: false,
  countryLanguages: {},
  videoLanguages: emptyLanguageList(),
}

const uniqLanguages = (languages: WireLanguage[]): Language[] =>
  uniqueBy(languages, ({ id }) => id).map((language) => createState(language))

function fill(list: LanguageList, languages: WireLanguage[], total?: number) {
  list.languages = uniqLanguages(languages)
  list.languagesCount = total ?? list.languages.length
  finishLoad(list.state)
}

export const languagesReducer = processReducers(initialState, [
  createReducer<LanguagesState>({
    LANGUAGES_START: ({ state }) => startLoad(state),
    LANGUAGES_SUCCESS(slice, { languages, meta: { pagination } }) {
      fill(slice, languages, pagination.total)
      slice.isWhole = (pagination.lastPage ?? pagination.totalPages) === 1
    },
    LANGUAGES_FAILED: ({ state }, { error }) => failLoad(state, error),

    VIDEO_LANGUAGES_START: ({ videoLanguages }) => startLoad(videoLanguages.state),
    VIDEO_LANGUAGES_SUCCESS: ({ videoLanguages }, { languages }) => fill(videoLanguages, languages),
    VIDEO_LANGUAGES_FAILED: ({ videoLanguages }, { error }) =>
      failLoad(videoLanguages.state, error),

    COUNTRY_LANGUAGES_START({ countryLanguages }, { id }) {
      countryLanguages[id] ??= emptyLanguageList()
      startLoad(countryLanguages[id].state)
    },
  }),
  createReducer(
    {
      COUNTRY_LANGUAGES_SUCCESS: (list, { languages }) => fill(list, languages),
      COUNTRY_LANGUAGES_FAILED: ({ state }, { error }) => failLoad(state, error),
    },
    (slice: LanguagesState, { id }: { id: string }) => slice.countryLanguages[id],
  ),
])
