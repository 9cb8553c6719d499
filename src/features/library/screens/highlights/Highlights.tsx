import { useCallback, useMemo, useState } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { HighlightColorsFilter } from '@/components/controls/HighlightColorsFilter'
import { getMappedHighlights } from '@/components/rows/annotationRows'
import { SearchBar } from '@/components/fields/SearchBar'
import type { WireHighlight } from '@/core/records/annotation'
import {
  highlightColorMatches,
  mapHighlightColors,
} from '@/features/annotations/highlights/highlightColors'
import { useAnnotationPages } from '@/features/annotations/useAnnotationPages'
import { useFilterText } from '@/features/catalogue/lists/useFilterText'
import { translateText } from '@/i18n/translate'
import { s } from '@/theme/scale'

import { AnnotationList } from '../../AnnotationList'
import { useOpenAnnotation } from '../../useOpenAnnotation'
import { PlayHighlightsButton } from './PlayHighlightsButton'

export function Highlights() {
  const [color, setColor] = useState('')
  const { searchText, setSearchText, filterText } = useFilterText()
  const [query, setQuery] = useState('')
  const pages = useAnnotationPages('highlights', { isSearching: filterText !== '', color, query })
  const open = useOpenAnnotation()

  const getRows = useCallback(
    (records: WireHighlight[]) => {
      const spellings = [color, highlightColorMatches.get(color)]
      const highlights = mapHighlightColors(records).filter(
        ({ highlightedColor }) => !color || spellings.includes(highlightedColor),
      )
      return getMappedHighlights(highlights, { filterText }).map((row) => ({
        ...row,
        descriptionLines: 2,
      }))
    },
    [color, filterText],
  )
  const rows = useMemo(() => getRows(pages.records), [getRows, pages.records])

  useScreenTitle(translateText('myHighlights'))

  function onChangeText(text: string) {
    setSearchText(text)
    // The service has sent only what matches `query`, and another text is looked for in all highlights.
    if (text.trim() !== query) setQuery('')
  }

  return (
    <AnnotationList
      kind="highlights"
      pages={pages}
      rows={rows}
      onItemPressed={(row) => open(row, row.verseStart)}
      isFiltered={searchText !== '' || color !== ''}
      filterText={filterText}
      renderControl={(hiddenIds) => {
        const isListed = ({ id }: WireHighlight) => !hiddenIds.has(id)
        return (
          <PlayHighlightsButton
            isShown={!pages.isLoading && rows.some(isListed)}
            getHighlights={async () => {
              const all = await pages.getAll()
              return all && getRows(all).filter(isListed)
            }}
            color={color}
          />
        )
      }}
      filters={
        <>
          <HighlightColorsFilter
            selectedColor={color}
            onColorPressed={setColor}
            // Lines the discs, rather than their touch areas, up with the field below.
            containerStyle={{ marginHorizontal: -s(10) }}
          />
          <SearchBar
            value={searchText}
            onChangeText={onChangeText}
            onSubmit={(text) => setQuery(text.trim())}
            placeholder={translateText('searchYourHighlights')}
          />
        </>
      }
    />
  )
}
