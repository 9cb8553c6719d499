import type { Failure } from '@/core/failure'
import {
  createState,
  failLoad,
  finishLoad,
  initialLoadState,
  startLoad,
  type LoadState,
} from '@/core/loadState'
import type { FilmLanguage, GospelFilmFile, JesusFilmClip } from '@/core/records/film'
import { createReducer, processReducers } from '@/core/reducerUtils'

type FilmKey = { id: FilmLanguage['jesusFilmId'] }
type FilesetKey = { bibleId: string; filesetId: string }

declare module '@/core/actions' {
  interface ActionPayloads {
    FILM_CHAPTERS_START: FilmKey
    FILM_CHAPTERS_SUCCESS: FilmKey & { path: string; chapters: JesusFilmClip[] }
    FILM_CHAPTERS_FAILED: FilmKey & { error: Failure }
    GOSPEL_FILM_CHAPTERS_START: FilesetKey
    GOSPEL_FILM_CHAPTERS_SUCCESS: FilesetKey & { chapters: GospelFilmFile[] }
    GOSPEL_FILM_CHAPTERS_FAILED: FilesetKey & { error: Failure }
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
  /** Tells a default that is still on its way from one that does not exist. */
  defaultsState: LoadState
}

export const initialState: FilmsState = {
  filmChapters: {},
  filmLanguages: createState({ languages: [] }),
  gospelFilmChapters: {},
  gospelFilmBibleId: null,
  selectedFilmId: null,
  defaultsState: initialLoadState,
}

// These create a missing entry, since the cache may be reset while a request is under way.
const filmOf = (films: FilmsState, { id }: FilmKey) =>
  (films.filmChapters[id] ??= createState({ chapters: [] }))

const filesetOf = (films: FilmsState, { bibleId, filesetId }: FilesetKey) =>
  ((films.gospelFilmChapters[bibleId] ??= {})[filesetId] ??= createState())

export const filmsReducer = processReducers(initialState, [
  createReducer<FilmsState>({
    FILM_CHAPTERS_START: (films, key) => startLoad(filmOf(films, key).state),
    FILM_CHAPTERS_SUCCESS(films, film) {
      finishLoad(Object.assign(filmOf(films, film), film).state)
    },
    FILM_CHAPTERS_FAILED: (films, { error, ...key }) => failLoad(filmOf(films, key).state, error),
    GOSPEL_FILM_CHAPTERS_START: (films, key) => startLoad(filesetOf(films, key).state),
    GOSPEL_FILM_CHAPTERS_SUCCESS(films, { chapters, ...key }) {
      const fileset = filesetOf(films, key)
      fileset.chapters = chapters
      finishLoad(fileset.state)
    },
    GOSPEL_FILM_CHAPTERS_FAILED: (films, { error, ...key }) =>
      failLoad(filesetOf(films, key).state, error),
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
    BIBLE_DEFAULTS_START: ({ defaultsState }) => startLoad(defaultsState),
    BIBLE_DEFAULTS_SUCCESS(films, { defaults }) {
      films.defaultVideoBibleId = defaults.video
      finishLoad(films.defaultsState)
    },
    BIBLE_DEFAULTS_FAILED: ({ defaultsState }, { error }) => failLoad(defaultsState, error),
    RESET_CACHE(films) {
      films.filmChapters = {}
      films.filmLanguages = initialState.filmLanguages
      films.gospelFilmChapters = {}
    },
  }),
])
