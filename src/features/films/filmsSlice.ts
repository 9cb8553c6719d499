import type { Failure } from '@/core/failure'
import { createState, failLoad, finishLoad, startLoad, type LoadState } from '@/core/loadState'
import type { FilmLanguage, GospelFilmFile, JesusFilmClip } from '@/core/records/film'
import { createReducer, processReducers } from '@/core/reducerUtils'

declare module '@/core/actions' {
  interface ActionPayloads {
    FILM_LANGUAGES_START: undefined
    FILM_LANGUAGES_SUCCESS: { languages: FilmLanguage[] }
    FILM_LANGUAGES_FAILED: { error: Failure }
    SET_GOSPEL_FILM_BIBLE: { id: string }
    SET_SELECTED_FILM_ID: { id: FilmLanguage['jesusFilmId'] }
  }
}

/**
 * The JESUS film in one language. All but `chapters` and `state` arrive with the first response.
 */
export interface FilmChapterSet {
  id?: FilmLanguage['jesusFilmId']
  /** The URL of the whole film. */
  path?: string
  durationInMilliseconds?: number
  chapters: JesusFilmClip[]
  state: LoadState
}

export interface FilmsState {
  /** By JESUS film language id. */
  filmChapters: Record<string, FilmChapterSet>
  filmLanguages: { languages: FilmLanguage[]; state: LoadState }
  /** Bible id → video fileset id → clips. */
  gospelFilmChapters: Record<
    string,
    Record<string, { chapters?: GospelFilmFile[]; state: LoadState }>
  >
  /** The viewer's choices. */
  gospelFilmBibleId: string | null
  selectedFilmId: FilmLanguage['jesusFilmId'] | null
  /** The Gospel Films Bible of the interface language. */
  defaultVideoBibleId?: string
}

export const initialState: FilmsState = {
  filmChapters: {},
  filmLanguages: createState({ languages: [] }),
  gospelFilmChapters: {},
  gospelFilmBibleId: null,
  selectedFilmId: null,
}

export const filmsReducer = processReducers(initialState, [
  createReducer<FilmsState>({
    INIT_JSON_SUCCESS: (slice, { films }) => Object.assign(slice, films),
    FILM_LANGUAGES_START: ({ filmLanguages }) => startLoad(filmLanguages.state),
    FILM_LANGUAGES_SUCCESS({ filmLanguages }, { languages }) {
      filmLanguages.languages = languages
      finishLoad(filmLanguages.state)
    },
    FILM_LANGUAGES_FAILED: ({ filmLanguages }, { error }) => failLoad(filmLanguages.state, error),
    SET_GOSPEL_FILM_BIBLE(films, { id }) {
      films.gospelFilmBibleId = id
    },
    SET_SELECTED_FILM_ID(films, { id }) {
      films.selectedFilmId = id
    },
    BIBLE_DEFAULTS_SUCCESS(films, { defaults }) {
      films.defaultVideoBibleId = defaults.video
    },
    RESET_CACHE(films) {
      films.filmChapters = {}
      films.filmLanguages = initialState.filmLanguages
      films.gospelFilmChapters = {}
    },
  }),
])
