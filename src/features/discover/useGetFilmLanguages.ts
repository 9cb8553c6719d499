/*
 * Joins the film languages in the store with the progress of loading them, renaming `isLoading`
 * and passing on whatever else `useListLoad` returns about a failure.
 */
import { useListLoad } from '@/features/catalogue/useListLoad'
import type { RootState } from '@/store/rootState'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getFilmLanguages } from './filmLanguageActions'

const getLoadState = ({ films }: RootState) => films.filmLanguages.state

export function useGetFilmLanguages() {
  const filmLanguages = useAppSelector(({ films }) => films.filmLanguages.languages)
  const { isLoading, ...failure } = useListLoad(getLoadState, getFilmLanguages)
  return { filmLanguages, filmLanguagesLoading: isLoading, ...failure }
}
