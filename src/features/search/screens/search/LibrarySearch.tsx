/*
 * Searches what the user has saved, such as notes, bookmarks and highlights. The submitted text
 * goes to useLibrarySearch, whose sections get a shared row limit here before SearchLayout shows
 * them. A pressed row is routed by its type: to the note, to the verse in the player, or through
 * the catalogue.
 */
import { useNavigation } from '@react-navigation/native'
import { useMemo, useState } from 'react'

import type { ListItemRecord } from '@/components/list/listEntries'
import { ListItemTypes, ListSectionTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import { getMyBibleId } from '@/features/bible/bibleSelectors'
import { useOpenCatalogueRow } from '@/features/catalogue/lists/useOpenCatalogueRow'
import { useNavigateToVerse } from '@/features/player/navigation/useNavigateToVerse'
import { translateText } from '@/i18n/translate'
import librarySearch from '@/resources/images/library_search.png'
import { useAppSelector } from '@/store/shared/storeHooks'

import { SearchLayout } from './SearchLayout'
import { useLibrarySearch, type LibraryRow } from './useLibrarySearch'
import { useSearch } from './useSearch'

const SECTION_LENGTH = 6

export function LibrarySearch() {
  const navigation = useNavigation()
  const openRow = useOpenCatalogueRow()
  const navigateToVerse = useNavigateToVerse()
  const myBibleId = useAppSelector(getMyBibleId)
  const field = useSearch()
  const { status, hasFailed, isLoadingMore, sections } = useLibrarySearch(field.submitted)

  // One number for all sections, so raising it from any section lengthens the others too.
  const [sectionMaxLength, setSectionMaxLength] = useState(SECTION_LENGTH)
  // Set during the render, so the old limit is never painted after the search is cleared. The
  // comparison with SECTION_LENGTH stops the repeated renders.
  if (!field.submitted && sectionMaxLength !== SECTION_LENGTH) setSectionMaxLength(SECTION_LENGTH)

  const data = useMemo(
    () =>
      sections.map((section): ListItemRecord<LibraryRow> => ({
        ...section,
        dataLength: section.data.length,
        sectionMaxLength,
        setSectionMaxLength,
        // All sections are cut to one length, so every footer counts from it.
        currentSection: ListSectionTypes.ALL,
      })),
    [sections, sectionMaxLength],
  )

  function onItemPressed(row: LibraryRow) {
    switch (row.type) {
      case ListItemTypes.NOTE:
        // The row's id is turned into text for the route's noteId.
        return navigation.navigate(Routes.NOTES_DETAILS, { noteId: String(row.id) })
      case ListItemTypes.BOOKMARK:
      case ListItemTypes.HIGHLIGHT: {
        // A bookmark keeps its verse in verse, a highlight the first of its range in verseStart.
        const verse = row.type === ListItemTypes.BOOKMARK ? row.verse : row.verseStart
        const { bookId, chapter } = row
        // The user's current Bible wins over the one in the row, so a highlight from another Bible
        // opens in the current one. The row's Bible is used only if none is set.
        const bibleId = myBibleId ?? row.bibleId
        // A verse that is missing or 0 becomes 1.
        return navigateToVerse({ bibleId, bookId, chapter, verse: verse || 1 })
      }
      default:
        // The cases above have returned, so only rows that the catalogue can open are left.
        return openRow(row)
    }
  }

  return (
    <SearchLayout
      field={field}
      status={status}
      hasFailed={hasFailed}
      data={data}
      emptyImage={librarySearch}
      emptyTitle={translateText('findYourContent')}
      emptySubtitle={translateText('searchForContentYouveCreated')}
      onItemPressed={onItemPressed}
      isLoadingMore={isLoadingMore}
    />
  )
}
