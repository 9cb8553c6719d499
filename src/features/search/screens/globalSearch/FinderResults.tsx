/*
 * Turns the finder's search state into its list. The applied text goes to useFinderCategories,
 * which returns one source of rows per category, and useCategorySwitch watches these sources and
 * may move currentFilter to another one. The current source then decides what is drawn: its rows,
 * a placeholder, a failure or one of two empty messages. The early returns stand below all hooks,
 * since React needs the same hooks in every render.
 */
import { Keyboard, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { NoConnectionScreen } from '@/components/failures/NoConnectionScreen'
import { SectionHeader } from '@/components/list/SectionHeader'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { SearchTypes } from '@/core/appTypes'
import { CatalogueRows } from '@/features/catalogue/lists/CatalogueRows'
import { translateText } from '@/i18n/translate'
import { translationInfo } from '@/i18n/translationInfo'
import discoverSearch from '@/resources/images/discover_search.png'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useIsSlow } from '@/store/shared/hooks/useIsSlow'
import { useAppSelector } from '@/store/shared/storeHooks'
import { vs } from '@/theme/scale'

import { useCategorySwitch } from './useCategorySwitch'
import { useFinderCategories, type FinderRow } from './useFinderCategories'
import type { FinderSearch } from './useFinderSearch'

interface Props {
  search: FinderSearch
  /** Memoise both press handlers. */
  onItemPressed: (row: FinderRow) => void
  onVerifiedIconPress: VerifiedIconPress
  onScroll: () => void
}

/** What the finder shows under its chips: the current category's rows, or why there are none. */
export function FinderResults({ search, onScroll, ...pressHandlers }: Props) {
  const { wantedText, appliedText, currentFilter, setCurrentFilter } = search
  const { isConnected } = useHasConnection()
  const locale = useAppSelector((state) => state.settings.displayLanguage6391)
  const categories = useFinderCategories(appliedText)
  // With "king" typed and "kin" applied, isOutdated keeps the switch from starting its timer, so
  // the category does not change on results that are about to be replaced.
  const maySwitch = useCategorySwitch({
    categories,
    currentFilter,
    isSearching: appliedText !== '',
    isOutdated: appliedText !== wantedText,
    onSwitch: setCurrentFilter,
  })

  const category = categories[currentFilter]
  // Also true when this category is done and empty but another has rows or is still loading. "No
  // results" would be wrong during the 500 ms before the switch.
  const isSearching = category.isLoading || maySwitch
  const isSlow = useIsSlow(isSearching)

  // A negative offset, as in an iOS bounce at the top, leaves the keyboard open too.
  function handleScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    onScroll()
    // Typing sends the list back to its top, which must not end the typing.
    if (nativeEvent.contentOffset.y > 0) Keyboard.dismiss()
  }

  if (!isConnected) return <NoConnectionScreen />
  // Only an empty category gets a placeholder or message. One with rows keeps them while it loads
  // more or after it fails.
  if (category.rows.length === 0) {
    // A quick search needs no placeholder, which would flash after each letter.
    if (isSearching) return appliedText === '' || isSlow ? <ListItemLoader /> : null
    // Stands before both empty messages, since each of them implies that the request succeeded.
    if (category.hasFailed) return <LoadFailure />
    // The interface language has no Bibles, and nothing was searched for yet.
    if (appliedText === '') {
      return (
        <EmptyList
          image={discoverSearch}
          title={translateText('searchByLanguageCountry')}
          containerStyle={{ paddingTop: vs(48) }}
        />
      )
    }
    return (
      <EmptyList
        hasImage={false}
        title={translateText('couldNotFindResult', { searchText: appliedText })}
        subtitle={translateText('trySearchingAgain')}
      />
    )
  }

  // The heading and resetKey follow wantedText, so they change about 500 ms before the rows of the
  // new text are asked for. A space typed after "king" changes neither, because wantedText is
  // trimmed.
  return (
    <>
      {currentFilter === SearchTypes.BIBLES && wantedText === '' && (
        <SectionHeader
          title={translateText('languageVersions', { language: translationInfo[locale].autonym })}
        />
      )}
      <CatalogueRows
        {...pressHandlers}
        source={category}
        resetKey={`${currentFilter}: ${wantedText}`}
        onScroll={handleScroll}
      />
    </>
  )
}
