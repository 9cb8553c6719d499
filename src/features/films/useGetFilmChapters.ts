import { useMemo } from 'react'

import type { FilmLanguage } from '@/core/records/film'
import { isSafeKey } from '@/core/utils/isSafeKey'
import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { getLanguage } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getFilmChapters } from './filmActions'
import { useGetFilmLanguages } from './useGetFilmLanguages'

function chooseLanguage(state: RootState, iso: string | undefined) {
  const { filmLanguages, selectedFilmId } = state.films
  const find = (matches: (language: FilmLanguage) => boolean) =>
    filmLanguages.languages.find((each) => isSafeKey(String(each.jesusFilmId)) && matches(each))

  if (iso) return find((language) => language.iso === iso)
  return (
    find(({ jesusFilmId }) => String(jesusFilmId) === String(selectedFilmId)) ??
    find((language) => language.iso === getLanguage(state).locale2T)
  )
}

/** The JESUS film in the language `iso`; without one, in the viewer's or the interface language. */
export function useGetFilmChapters(iso: string | undefined) {
  const languages = useGetFilmLanguages()
  const language = useAppSelector((state) => chooseLanguage(state, iso))
  const selectFilm = ({ films }: RootState) => language && films.filmChapters[language.jesusFilmId]
  const jesusFilm = useAppSelector(selectFilm)
  const clipsLoad = useLoadWhenDue(
    (state) => selectFilm(state)?.state,
    useMemo(() => language && (() => getFilmChapters(language)), [language]),
  )

  const { filmLanguagesLoading: isLoading, hasFailed } = languages
  return { language, jesusFilm, load: language ? clipsLoad : { isLoading, hasFailed } }
}
