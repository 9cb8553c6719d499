/*
 * Shows what matches the submitted text in sections, such as Bibles, playlists and countries, each
 * limited to six rows until it is opened. A submit comes from the field, from a recent search or
 * from the timer here, and useDiscoverSearch then supplies the sections. While typed text still
 * waits for its submit, the screen shows as loading, whatever the status of the previous search.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react'

import type { ListItemRecord } from '@/components/list/listEntries'
import { ListSectionTypes, SearchTypes } from '@/core/appTypes'
import { useOpenCatalogueRow } from '@/features/catalogue/lists/useOpenCatalogueRow'
import { translateText } from '@/i18n/translate'
import discoverSearch from '@/resources/images/discover_search.png'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { searchClear } from '../../searchActions'
import { RecentSearches } from './RecentSearches'
import { SearchLayout } from './SearchLayout'
import { useDiscoverSearch, type DiscoverRow } from './useDiscoverSearch'
import { useSearch } from './useSearch'

const SECTION_LENGTH = 6
const AUTO_SUBMIT_DELAY = 1200

export function DiscoverSearch() {
  const dispatch = useAppDispatch()
  const openRow = useOpenCatalogueRow(undefined, SearchTypes.DISCOVER)
  const recentSearches = useAppSelector(({ search }) => search.recentSearches)
  const field = useSearch()
  const { status, sections, hasFailed } = useDiscoverSearch(field.submitted)

  const { currentSearchText, hasUnsubmittedText } = field
  // The timer calls the newest submitTypedText, yet a new identity of that function does not
  // restart the delay.
  const submitTypedText = useEffectEvent(field.submitTypedText)
  useEffect(() => {
    if (!hasUnsubmittedText) return
    // Each change starts the wait anew: with letters at 0 and 800 ms, the submit comes at 2000 ms.
    // Once hasUnsubmittedText turns false, the cleanup drops the timer.
    const timer = setTimeout(() => submitTypedText(), AUTO_SUBMIT_DELAY)
    return () => clearTimeout(timer)
  }, [currentSearchText, hasUnsubmittedText])

  const [currentSection, setCurrentSection] = useState<string>(ListSectionTypes.ALL)
  // Set during the render, so React renders again before it paints and the next search starts with
  // no section opened. The second condition keeps this from looping.
  if (!field.submitted && currentSection !== ListSectionTypes.ALL) {
    setCurrentSection(ListSectionTypes.ALL)
  }

  // Rows are passed whole and only the limit differs: a section of 20 gets 6, or 20 once its title
  // is the current section.
  const data = useMemo(
    () =>
      sections.map((section): ListItemRecord<DiscoverRow> => ({
        ...section,
        dataLength: section.data.length,
        sectionMaxLength: section.title === currentSection ? section.data.length : SECTION_LENGTH,
        defaultSectionLength: SECTION_LENGTH,
        currentSection,
        setCurrentSection,
      })),
    [sections, currentSection],
  )

  return (
    <SearchLayout
      field={field}
      status={hasUnsubmittedText ? 'loading' : status}
      hasFailed={hasFailed}
      data={data}
      recentSearches={
        recentSearches.length > 0 && (
          <RecentSearches
            texts={recentSearches}
            onTextPressed={field.onSubmitSearch}
            onClear={() => dispatch(searchClear())}
          />
        )
      }
      emptyImage={discoverSearch}
      emptyTitle={translateText('findVkroContent')}
      emptySubtitle={translateText('searchForListeningPlansPlaylists')}
      onItemPressed={openRow}
    />
  )
}
