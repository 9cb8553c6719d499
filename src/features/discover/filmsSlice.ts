import { createState, type LoadState } from '@/core/loadState'
import type { FilmLanguage, GospelFilmFile, JesusFilmClip } from '@/core/records/film'
import { createReducer, processReducers } from '@/core/reducerUtils'

/** The JESUS film in one language. All but `chapters` and `state` arrive with the first answer. */
export interface FilmChapterSet {
  id?: FilmLanguage['jesusFilmId']
  /** The address of the whole film. */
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
