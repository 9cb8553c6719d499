import { useMemo, useState } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { HighlightColorsFilter } from '@/components/HighlightColorsFilter'
import { getMappedHighlights } from '@/components/rows/annotationRows'
import { SearchBar } from '@/components/SearchBar'
import {
  highlightColorMatches,
  mapHighlightColors,
} from '@/features/annotations/highlights/highlightColors'
import { useAnnotationPages } from '@/features/annotations/useAnnotationPages'
import { translateText } from '@/i18n/translate'

import { AnnotationList } from '../../AnnotationList'
import { useOpenAnnotation } from '../../useOpenAnnotation'
import { PlayHighlightsButton } from './PlayHighlightsButton'

export function Highlights() {
  const [color, setColor] = useState('')
  const [wasColorChosen, setWasColorChosen] = useState(false)
  const [searchText, setSearchText] = useState('')
  const [query, setQuery] = useState('')
  const filterText = searchText.trim()
  const pages = useAnnotationPages('highlights', { isSearching: filterText !== '', color, query })
  const open = useOpenAnnotation()

  const highlights = useMemo(() => {
    const spellings = [color, highlightColorMatches.get(color)]
    const all = mapHighlightColors(pages.records)
    return color ? all.filter(({ highlightedColor }) => spellings.includes(highlightedColor)) : all
  }, [pages.records, color])
  const rows = useMemo(
    () =>
      getMappedHighlights(highlights, { filterText }).map((row) => ({
        ...row,
        descriptionLines: 2,
      })),
    [highlights, filterText],
  )

  useScreenTitle(translateText('myHighlights'))

  function onSelectColor(chosen: string) {
    setColor(chosen)
    setWasColorChosen(true)
  }

  function onChangeText(text: string) {
    setSearchText(text)
    if (text === '') setQuery('')
  }

  return (
    <AnnotationList
      kind="highlights"
      pages={pages}
      rows={rows}
      onItemPressed={(row) => open(row, row.verseStart)}
      isFiltered={searchText !== '' || wasColorChosen}
      filterText={filterText}
      renderControl={(hiddenIds) =>
        !pages.isLoading && <PlayHighlightsButton {...{ highlights, hiddenIds, color }} />
      }
      filters={
        <>
          <HighlightColorsFilter selectedColor={color} onColorPressed={onSelectColor} />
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
