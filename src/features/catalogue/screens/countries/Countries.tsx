import { useCallback } from 'react'

import type { CountryRow } from '@/components/rows/catalogueRows'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'

import { useGetCountries } from '../../geography/geographyHooks'
import { useInfiniteCountriesQuery } from '../../geography/pagedGeographyHooks'
import { FilteredList } from '../../lists/FilteredList'
import { useFilterText } from '../../lists/useFilterText'

export function Countries({ navigation }: ScreenProps<'DISCOVER_ALL_COUNTRIES'>) {
  const filter = useFilterText()
  const source = useInfiniteCountriesQuery(filter.filterText)
  const { countriesLoading } = useGetCountries()
  const openCountry = useCallback(
    (country: CountryRow) => navigation.navigate(Routes.DISCOVER_COUNTRY_DETAIL, { country }),
    [navigation],
  )

  return (
    <FilteredList
      title={translateText('allCountries')}
      placeholder={translateText('searchForACountry')}
      filter={filter}
      source={source}
      isLoading={countriesLoading}
      onItemPressed={openCountry}
    />
  )
}
