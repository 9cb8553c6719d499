import { createSelector } from '@reduxjs/toolkit'
import { useMemo } from 'react'

import {
  getMappedBibles,
  getMappedCountries,
  getMappedLanguages,
} from '@/components/rows/catalogueRows'
import { getMappedPlans } from '@/components/rows/planRows'
import { getMappedCollectionPlaylists, getMappedPlaylists } from '@/components/rows/playlistRows'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { useGetAllBibles } from '@/features/catalogue/bibles/bibleListHooks'
import { useGetCountries, useGetLanguages } from '@/features/catalogue/geography/geographyHooks'
import { useGetPlans } from '@/features/plans/planHooks'
import { useGetPlaylists } from '@/features/playlists/playlistHooks'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { useAppSelector } from '@/store/shared/storeHooks'

import type { SearchStatus, SubmittedSearch } from './useSearchHooks'

export type DiscoverRow = ReturnType<typeof useDiscoverSearch>['sections'][number]['data'][number]

const getLocalCollections = createSelector(
  ({ collections }: RootState) => collections.featuredCollections.items,
  ({ collections }: RootState) => collections.playlists,
  (featured, playlists) =>
    (featured ?? []).flatMap(({ id, name }) =>
      (playlists[id]?.items ?? []).map((playlist) => ({ ...playlist, collectionName: name })),
    ),
)

const merge = <Item extends { id: string }>(own: Item[], featured: Item[]) =>
  uniqueBy([...own, ...featured], ({ id }) => id)

/** Everything the app offers whose name matches the submitted text, filtered on the device. */
export function useDiscoverSearch(submitted: SubmittedSearch) {
  const { allBibles, allBiblesLoading, ...biblesLoad } = useGetAllBibles()
  const { languages, languagesLoading, ...languagesLoad } = useGetLanguages()
  const { countries, countriesLoading, ...countriesLoad } = useGetCountries()
  const collections = useAppSelector(getLocalCollections)
  const ownPlans = useGetPlans('USER')
  const featuredPlans = useGetPlans('FEATURED')
  const ownPlaylists = useGetPlaylists('USER')
  const featuredPlaylists = useGetPlaylists('FEATURED')
  const lists = [ownPlans, featuredPlans, ownPlaylists, featuredPlaylists]
  const loads = [biblesLoad, languagesLoad, countriesLoad, ...lists]

  const filterText = submitted?.query
  const sections = useMemo(() => {
    if (!filterText) return []
    const allPlans = merge(ownPlans.plans, featuredPlans.plans)
    const allPlaylists = merge(ownPlaylists.playlists, featuredPlaylists.playlists)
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

  function getStatus(): SearchStatus {
    if (!submitted) return 'idle'
    const listsLoading = lists.some(({ isLoading }) => isLoading)
    if (allBiblesLoading || languagesLoading || countriesLoading || listsLoading) return 'loading'
    const hasRows = sections.some(({ data }) => data.length > 0)
    return !hasRows && loads.some(({ hasFailed }) => hasFailed) ? 'failed' : 'loaded'
  }

  function retry() {
    for (const load of loads) if (load.hasFailed) load.retry()
  }

  return { status: getStatus(), sections, retry }
}
