import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getFilmLanguages } from './filmActions'

const getLoadState = ({ films }: RootState) => films.filmLanguages.state

export function useGetFilmLanguages() {
  const filmLanguages = useAppSelector(({ films }) => films.filmLanguages.languages)
  const { isLoading, hasFailed } = useLoadWhenDue(getLoadState, getFilmLanguages)
  return { filmLanguages, filmLanguagesLoading: isLoading, hasFailed }
}
