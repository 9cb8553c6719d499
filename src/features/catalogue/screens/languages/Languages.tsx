import { useCallback, useMemo } from 'react'

import {
  getMappedLanguages,
  toLanguageRow,
  type LanguageRow,
} from '@/components/rows/catalogueRows'
import { mapForListItems } from '@/components/rows/mapForListItems'
import { FilmTypes } from '@/core/appTypes'
import type { FilmLanguage } from '@/core/records/film'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { setSelectedFilmId } from '@/features/films/filmActions'
import { useChooseGospelFilmBible } from '@/features/films/useChooseGospelFilmBible'
import { useGetFilmLanguages } from '@/features/films/useGetFilmLanguages'
import { translateText } from '@/i18n/translate'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { useGetLanguages, useGetVideoLanguages } from '../../geography/geographyHooks'
import { useInfiniteLanguagesQuery } from '../../geography/pagedGeographyHooks'
import { FilteredList } from '../../lists/FilteredList'
import { useFilterText } from '../../lists/useFilterText'

type Props = ScreenProps<'DISCOVER_ALL_LANGUAGES' | 'TRANSLATE_LANGUAGE_INDEX'>
type ListProps = Props & {
  page: { title: string; placeholder: string; filter: ReturnType<typeof useFilterText> }
}

/** All languages; also the choice of a language for a translation or for a film. */
export function Languages(props: Props) {
  const { title, settingFilmLanguage, isGospelFilms } = props.route.params ?? {}
  const page = {
    title: title ?? translateText('allLanguages'),
    placeholder: translateText('searchForALanguage'),
    filter: useFilterText(),
  }

  if (!settingFilmLanguage) return <AllLanguages {...props} page={page} />
  if (isGospelFilms) return <GospelFilmLanguages {...props} page={page} />
  return <JesusFilmLanguages {...props} page={page} />
}

function AllLanguages({ navigation, route, page }: ListProps) {
  const { filterText } = page.filter
  const { languages, languagesLoading } = useGetLanguages()
  const isWhole = useAppSelector((state) => state.languages.isWhole)
  // With the whole list here, a search need not fetch it page by page, unless it came without the names in
  // other languages.
  const searchesList =
    filterText !== '' &&
    isWhole &&
    languages.some(({ translations }) => Object.keys(translations ?? {}).length > 0)
  const found = useMemo(
    () => (searchesList ? getMappedLanguages(languages, filterText) : []),
    [searchesList, languages, filterText],
  )
  const pages = useInfiniteLanguagesQuery(searchesList ? undefined : filterText)
  const openLanguage = useCallback(
    (language: LanguageRow) => navigation.navigate(Routes.DISCOVER_LANGUAGE_DETAIL, { language }),
    [navigation],
  )

  return (
    <FilteredList
      {...page}
      source={searchesList ? { rows: found, hasFailed: false } : pages}
      isLoading={languagesLoading}
      onItemPressed={route.params?.onSelectLanguage ?? openLanguage}
    />
  )
}

function GospelFilmLanguages({ navigation, page }: ListProps) {
  const chooseBible = useChooseGospelFilmBible()
  const { filterText } = page.filter
  const { languages, languagesLoading, hasFailed } = useGetVideoLanguages()
  const rows = useMemo(() => getMappedLanguages(languages, filterText), [languages, filterText])

  const choose = useCallback(
    (language: LanguageRow) => {
      const [bible, ...others] = Array.isArray(language.bibles) ? language.bibles : []
      if (bible && others.length === 0) return chooseBible(bible.id)
      navigation.navigate(Routes.DISCOVER_LANGUAGE_DETAIL, {
        language,
        hideShare: true,
        isSelectingGospelFilmBible: true,
      })
    },
    [chooseBible, navigation],
  )

  return (
    <FilteredList
      {...page}
      source={{ rows, hasFailed }}
      isLoading={languagesLoading}
      onItemPressed={choose}
    />
  )
}

function JesusFilmLanguages({ navigation, page }: ListProps) {
  const dispatch = useAppDispatch()
  const { filterText } = page.filter
  const { filmLanguages: items, filmLanguagesLoading, hasFailed } = useGetFilmLanguages()
  const rows = useMemo(
    () => mapForListItems({ items, filterText, toRow: (language) => toLanguageRow(language) }),
    [items, filterText],
  )

  const choose = useCallback(
    ({ jesusFilmId }: FilmLanguage) => {
      dispatch(setSelectedFilmId(jesusFilmId))
      navigation.popTo(Routes.DISCOVER_FILM_DETAIL, { filmType: FilmTypes.JESUS_FILM, jesusFilmId })
    },
    [dispatch, navigation],
  )

  return (
    <FilteredList
      {...page}
      source={{ rows, hasFailed }}
      isLoading={filmLanguagesLoading}
      onItemPressed={choose}
    />
  )
}
