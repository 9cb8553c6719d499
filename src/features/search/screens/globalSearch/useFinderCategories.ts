/*
 * Brings Bibles, languages and countries into one shape, so that the list and useCategorySwitch
 * can treat them alike. Bibles and languages have two sources each, a whole list and a search, and
 * the applied text decides which one is returned. Countries have a single list, which is matched
 * against the text on the device.
 */
import { useMemo } from 'react'

import {
  getMappedCountries,
  type CountryRow,
  type LanguageRow,
} from '@/components/rows/catalogueRows'
import type { WireBible } from '@/core/records/bible'
import { useInfiniteBiblesQuery } from '@/features/catalogue/bibles/useInfiniteBiblesQuery'
import { useGetCountries } from '@/features/catalogue/geography/geographyHooks'
import { useInfiniteLanguagesQuery } from '@/features/catalogue/geography/pagedGeographyHooks'
import type { BibleItem } from '@/features/catalogue/lists/BibleListItem'
import type { RowSource } from '@/features/catalogue/lists/CatalogueRows'
import { useAppSelector } from '@/store/shared/storeHooks'

import type { FinderFilter } from '../../searchSlice'
import { useSearchBibles, useSearchLanguages } from './searchSourceHooks'

export type FinderRow = (WireBible & BibleItem) | LanguageRow | CountryRow

/**
 * Keyed by FinderFilter, so a new filter does not compile until it has a source here.
 */
export type Categories = Record<FinderFilter, RowSource<FinderRow>>

/** What each category shows: its search results for the text, or without one its whole list. */
export function useFinderCategories(appliedText: string): Categories {
  const languageCode = useAppSelector((state) => state.settings.displayLanguageLocale)
  const allBibles = useInfiniteBiblesQuery(languageCode)
  const allLanguages = useInfiniteLanguagesQuery()
  const { countries, countriesLoading, hasFailed } = useGetCountries(true)

  // Hooks cannot be called conditionally, so the searches run beside the whole lists. With an
  // empty text they pass no request to usePagedList.
  const foundBibles = useSearchBibles(appliedText)
  const foundLanguages = useSearchLanguages(appliedText)
  // Renders for letters that are not applied yet keep the same array.
  const countryRows = useMemo(
    () => getMappedCountries(countries, appliedText),
    [countries, appliedText],
  )

  return {
    bibles: appliedText ? foundBibles : allBibles,
    languages: appliedText ? foundLanguages : allLanguages,
    countries: { rows: countryRows, isLoading: countriesLoading, hasFailed },
  }
}
