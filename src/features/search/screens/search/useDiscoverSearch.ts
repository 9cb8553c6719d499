import { createSelector } from '@reduxjs/toolkit'
import { useMemo } from 'react'

import {
  getMappedBibles,
  getMappedCountries,
  getMappedLanguages,
} from '@/components/rows/catalogueRows'
import { getMappedPlans } from '@/components/rows/planRows'
import { getMappedCollectionPlaylists, getMappedPlaylists } from '@/components/rows/playlistRows'
import { useGetAllBibles } from '@/features/catalogue/bibles/bibleListHooks'
import { useGetCountries, useGetLanguages } from '@/features/catalogue/geography/geographyHooks'
import { useGetPlans } from '@/features/plans/planHooks'
import { useGetPlaylists } from '@/features/playlists/playlistHooks'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { useAppSelector } from '@/store/shared/storeHooks'

import { mergeById } from './mergeById'
import { getSearchStatus, type SubmittedSearch } from './useSearch'

export type DiscoverRow = ReturnType<typeof useDiscoverSearch>['sections'][number]['data'][number]

const getLocalCollections = createSelector(
  ({ collections }: RootState) => collections.featuredCollections.items,
  ({ collections }: RootState) => collections.playlists,
  (featured, playlists) =>
    (featured ?? []).flatMap(({ id, name }) =>
      (playlists[id]?.items ?? []).map((playlist) => ({ ...playlist, collectionName: name })),
    ),
)

/** Everything the app offers whose name matches the submitted text, filtered on the device. */
export function useDiscoverSearch(submitted: SubmittedSearch) {
  const { allBibles, allBiblesLoading, hasFailed: biblesFailed } = useGetAllBibles()
  const { languages, languagesLoading, hasFailed: languagesFailed } = useGetLanguages()
  const { countries, countriesLoading, hasFailed: countriesFailed } = useGetCountries()
  const collections = useAppSelector(getLocalCollections)
  const ownPlans = useGetPlans('USER')
  const featuredPlans = useGetPlans('FEATURED')
  const ownPlaylists = useGetPlaylists('USER')
  const featuredPlaylists = useGetPlaylists('FEATURED')
  const lists = [ownPlans, featuredPlans, ownPlaylists, featuredPlaylists]

  const filterText = submitted?.query
  const sections = useMemo(() => {
    if (!filterText) return []
    const allPlans = mergeById(ownPlans.plans, featuredPlans.plans)
    const allPlaylists = mergeById(ownPlaylists.playlists, featuredPlaylists.playlists)
    return [
      { title: translateText('bibles'), data: getMappedBibles(allBibles, filterText) },
      {
        title: translateText('collections'),
        data: getMappedCollectionPlaylists(collections, filterText),
      },
      { title: translateText('plans'), data: getMappedPlans(allPlans, { filterText }) },
      { title: translateText('playlists'), data: getMappedPlaylists(allPlaylists, { filterText }) },
      { title: translateText('languages'), data: getMappedLanguages(languages, filterText) },
      { title: translateText('countries'), data: getMappedCountries(countries, filterText) },
    ]
  }, [
    filterText,
    allBibles,
    collections,
    ownPlans.plans,
    featuredPlans.plans,
    ownPlaylists.playlists,
    featuredPlaylists.playlists,
    languages,
    countries,
  ])

  const status = getSearchStatus(
    submitted,
    allBiblesLoading,
    languagesLoading,
    countriesLoading,
    ...lists.map(({ isLoading }) => isLoading),
  )
  const hasFailed =
    biblesFailed || languagesFailed || countriesFailed || lists.some((list) => list.hasFailed)
  return { status, sections, hasFailed }
}
