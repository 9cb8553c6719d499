import { useNavigation } from '@react-navigation/native'
import { useCallback } from 'react'

import { FilmTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { setGospelFilmBibleId } from './filmActions'

/** Makes a Bible that of the Gospel Films, and returns to their page. */
export function useChooseGospelFilmBible() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  return useCallback(
    (bibleId: string) => {
      dispatch(setGospelFilmBibleId(bibleId))
      navigation.popTo(Routes.DISCOVER_FILM_DETAIL, { filmType: FilmTypes.GOSPEL_FILMS, bibleId })
    },
    [dispatch, navigation],
  )
}
