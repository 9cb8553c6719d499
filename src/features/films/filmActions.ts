import { action } from '@/core/actions'
import { FileSetTypes } from '@/core/appTypes'
import type { FilmLanguage } from '@/core/records/film'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { AssetIds } from '@/services/urls'
import { jsonCaches } from '@/store/shared/jsonCaches'

import { initialChaptersState } from './initialChaptersState'

const writeFilms: AppThunk = (_, getState) => jsonCaches.films(getState)

/** The languages of the JESUS film. */
export const getFilmLanguages = createThunk({
  onStart: async (_: void, { api }) => [...(await api.filmLanguages())],
  actions: [
    () => action('FILM_LANGUAGES_START'),
    (languages) => action('FILM_LANGUAGES_SUCCESS', { languages }),
    (error) => action('FILM_LANGUAGES_FAILED', { error }),
  ],
  onSuccess: (_, _languages, { dispatch }) => dispatch(writeFilms),
})

/** The JESUS film in one language, and its clips. */
export const getFilmChapters = createThunk({
  async onStart({ iso, jesusFilmId }: Pick<FilmLanguage, 'iso' | 'jesusFilmId'>, { api }) {
    const film = await api.filmChapters(iso, jesusFilmId)
    return { id: jesusFilmId, path: film.fileName ?? '', chapters: initialChaptersState(film) }
  },
  actions: [
    ({ jesusFilmId: id }) => action('FILM_CHAPTERS_START', { id }),
    (film) => action('FILM_CHAPTERS_SUCCESS', film),
    (error, { jesusFilmId: id }) => action('FILM_CHAPTERS_FAILED', { id, error }),
  ],
  onSuccess: (_, _film, { dispatch }) => dispatch(writeFilms),
})

/** The clips of a Bible's video fileset. */
export const getGospelFilmChapters = createThunk({
  onStart: ({ filesetId }: { bibleId: string; filesetId: string }, { api }) =>
    api.filesets({ filesetId, type: FileSetTypes.VIDEO_STREAM, assetId: AssetIds.VIDEO }),
  actions: [
    (key) => action('GOSPEL_FILM_CHAPTERS_START', key),
    ({ data }, key) => action('GOSPEL_FILM_CHAPTERS_SUCCESS', { ...key, chapters: data }),
    (error, key) => action('GOSPEL_FILM_CHAPTERS_FAILED', { ...key, error }),
  ],
  onSuccess: (_, _clips, { dispatch }) => dispatch(writeFilms),
})

export const setGospelFilmBibleId =
  (id: string): AppThunk =>
  (dispatch) => {
    dispatch(action('SET_GOSPEL_FILM_BIBLE', { id }))
    dispatch(writeFilms)
  }

export const setSelectedFilmId =
  (id: FilmLanguage['jesusFilmId']): AppThunk =>
  (dispatch) => {
    dispatch(action('SET_SELECTED_FILM_ID', { id }))
    dispatch(writeFilms)
  }
