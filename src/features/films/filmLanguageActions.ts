import { action } from '@/core/actions'
import type { FilmLanguage } from '@/core/records/film'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { writeJsonCache } from '@/store/shared/jsonCaches'

const writeFilms: AppThunk = (_, getState) => void writeJsonCache('films', () => getState().films)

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
