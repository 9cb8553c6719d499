import { useMemo } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { getMappedNotes } from '@/components/rows/annotationRows'
import { SearchBar } from '@/components/fields/SearchBar'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useAnnotationPages } from '@/features/annotations/useAnnotationPages'
import { useFilterText } from '@/features/catalogue/lists/useFilterText'
import { translateText } from '@/i18n/translate'

import { AnnotationList } from '../../AnnotationList'

export function Notes({ navigation }: ScreenProps<'NOTES_INDEX'>) {
  const { searchText, setSearchText, filterText } = useFilterText()
  const pages = useAnnotationPages('notes', { isSearching: filterText !== '' })
  const rows = useMemo(
    () => getMappedNotes(pages.records, { filterText }),
    [pages.records, filterText],
  )

  useScreenTitle(translateText('myNotes'))

  return (
    <AnnotationList
      kind="notes"
      pages={pages}
      rows={rows}
      onItemPressed={({ id }) => navigation.navigate(Routes.NOTES_DETAILS, { noteId: String(id) })}
      isFiltered={searchText !== ''}
      filterText={filterText}
      filters={
        <SearchBar
          value={searchText}
          onChangeText={setSearchText}
          placeholder={translateText('searchYourNotes')}
        />
      }
    />
  )
}
