import { useCallback, useEffect } from 'react'

import type { Language } from '@/core/records/geography'
import { toNumber } from '@/i18n/toNumber'
import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import {
  getCountries,
  getCountryLanguages,
  getLanguages,
  getVideoLanguages,
} from './geographyActions'

const NO_LANGUAGES: Language[] = []

const getCountriesState = ({ countries }: RootState) => countries.state
const getLanguagesState = ({ languages }: RootState) => languages.state
const getVideoLanguagesState = ({ languages }: RootState) => languages.videoLanguages.state

/** Every country, by name. With `force` they are refetched on mount; the stored ones show meanwhile. */
export function useGetCountries(force = false) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { countries, countriesCount } = useAppSelector((state) => state.countries)
  const { isLoading, hasFailed } = useLoadWhenDue(getCountriesState, getCountries)

  useEffect(() => {
    if (force && !getCountriesState(store.getState()).loading) void dispatch(getCountries())
  }, [force, dispatch, store])

  return { countries, countriesCount, countriesLoading: isLoading, hasFailed }
}

/** Every language, in the platform's order. */
export function useGetLanguages() {
  const languages = useAppSelector((state) => state.languages.languages)
  const languagesCount = useAppSelector((state) => state.languages.languagesCount)
  const { isLoading, hasFailed } = useLoadWhenDue(getLanguagesState, getLanguages)
  return { languages, languagesCount, languagesLoading: isLoading, hasFailed }
}

/** `languagesCount` is ready to be shown. */
export function useGetCountryLanguages({ countryCode }: { countryCode: string }) {
  const selectState = useCallback(
    ({ languages }: RootState) => languages.countryLanguages[countryCode]?.state,
    [countryCode],
  )
  const load = useCallback(() => getCountryLanguages({ countryCode }), [countryCode])
  const languages = useAppSelector(
    (state) => state.languages.countryLanguages[countryCode]?.languages ?? NO_LANGUAGES,
  )
  const { isLoading, hasFailed } = useLoadWhenDue(selectState, load)
  const languagesCount = toNumber(languages.length)
  return { languages, languagesCount, languagesLoading: isLoading, hasFailed }
}

export function useGetVideoLanguages() {
  const languages = useAppSelector((state) => state.languages.videoLanguages.languages)
  const { isLoading, hasFailed } = useLoadWhenDue(getVideoLanguagesState, getVideoLanguages)
  return { languages, languagesLoading: isLoading, hasFailed }
}
