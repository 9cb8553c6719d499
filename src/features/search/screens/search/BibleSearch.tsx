/*
 * Searches the user's own Bible: the submitted text and the testament filter go to useBibleSearch,
 * and its rows reach SearchLayout as a single section. The search follows field.submitted, not the
 * letters being typed. A pressed result leads to its verse, or opens as a catalogue row if it is
 * not a verse.
 */
import { useMemo, useState } from 'react'

import { ChipList } from '@/components/controls/ChipList'
import { ListItemTypes, MyBibleSearchTypes } from '@/core/appTypes'
import { SEARCH_MY_BYBLE_TYPES } from '@/core/constants'
import { useOpenCatalogueRow } from '@/features/catalogue/lists/useOpenCatalogueRow'
import { useNavigateToVerse } from '@/features/player/navigation/useNavigateToVerse'
import { countResults } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'
import bibleSearch from '@/resources/images/bible_search.png'

import type { TestamentFilter } from '../../bibleText/findInMyBible'
import { PlayResultsButton } from './PlayResultsButton'
import { SearchLayout } from './SearchLayout'
import { useBibleSearch, type BibleSearchRow } from './useBibleSearch'
import { useSearch } from './useSearch'

export function BibleSearch() {
  const openRow = useOpenCatalogueRow()
  const navigateToVerse = useNavigateToVerse()
  const field = useSearch()
  // Null is one of the filter's own values, and the chip whose value equals the state is the
  // active one.
  const [testament, setTestament] = useState<TestamentFilter>(null)
  const search = useBibleSearch(field.submitted, testament)
  const { myBibleId: bibleId, rows, total, canPlay } = search
  const query = field.submitted?.query ?? ''

  // The heading counts total, not the rows loaded so far: 20 rows with a total of 75 give the text
  // for 75. If canPlay is false, so is rightTitle, and React draws nothing for it.
  const data = useMemo(() => {
    const rightTitle = canPlay && <PlayResultsButton query={query} />
    return [{ title: countResults(total), rightTitle, data: rows }]
  }, [rows, total, canPlay, query])

  const chips = Object.values(MyBibleSearchTypes).map((key) => {
    const { value } = SEARCH_MY_BYBLE_TYPES[key]
    return { value, name: translateText(key), active: value === testament }
  })

  function onMyBibleListPressed({ value, active }: (typeof chips)[number]) {
    // A press on the active chip neither turns the filter off nor submits again.
    if (active) return
    // The new filter arrives with the next render, so the submit call below cannot read it yet;
    // useBibleSearch receives it then.
    setTestament(value)
    field.submitShownText()
  }

  function onItemPressed(row: BibleSearchRow) {
    const { bookId } = row
    if (row.type === ListItemTypes.VERSE) {
      // A missing verseStart and a 0 both become verse 1; with ?? the 0 would pass through.
      navigateToVerse({ bibleId, bookId, chapter: row.chapter, verse: row.verseStart || 1 })
    } else if (bibleId) {
      // Without a Bible the press does nothing. The spread comes first, so that bibleId and
      // bookName win over fields of the same name in the row.
      openRow({ ...row, bibleId, bookName: row.title })
    }
  }

  return (
    <SearchLayout
      field={field}
      status={search.status}
      filters={<ChipList data={chips} onItemPressed={onMyBibleListPressed} />}
      hasFailed={search.hasFailed}
      data={data}
      emptyImage={bibleSearch}
      emptyTitle={translateText('searchYourBible').replace('...', '')}
      emptySubtitle={translateText('searchByVersePhraseOr')}
      onItemPressed={onItemPressed}
      onLoadMore={search.onLoadMore}
      isLoadingMore={search.isLoadingMore}
    />
  )
}
