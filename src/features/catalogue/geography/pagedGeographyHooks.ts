import { useCallback } from 'react'

import { getMappedCountries, getMappedLanguages } from '@/components/rows/catalogueRows'
import type { WireCountry, WireLanguage } from '@/core/records/geography'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { usePagedList } from '@/store/shared/hooks/usePagedList'

const requestCountries = (page: number) =>
  rtkHlxApi.endpoints.getCountries.initiate({ page, limit: 50 }, { subscribe: false })

const requestLanguages = (page: number) =>
  rtkHlxApi.endpoints.getLanguages.initiate({ page, limit: 25 }, { subscribe: false })

/** The rows of all countries, page by page; `filterText` is matched locally. */
export function useInfiniteCountriesQuery(filterText?: string) {
  const toRows = useCallback(
    (countries: WireCountry[]) => getMappedCountries(countries, filterText),
    [filterText],
  )
  return usePagedList(requestCountries, toRows)
}

/** The rows of all languages with content, page by page; `filterText` is matched locally. */
export function useInfiniteLanguagesQuery(filterText?: string) {
  const toRows = useCallback(
    (languages: WireLanguage[]) => getMappedLanguages(languages, filterText),
    [filterText],
  )
  return usePagedList(requestLanguages, toRows)
}
