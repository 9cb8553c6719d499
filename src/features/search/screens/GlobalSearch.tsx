/*
 * Renders the finder screen in one component: a search field on top, category chips below it, then
 * the rows of the chosen category or the reason why there are none. Typing changes searchText at
 * once, while the categories are asked for appliedText, so a difference between the two marks the
 * shown results as outdated. The chips and useCategorySwitch both change the category through
 * setCurrentFilter. All rows share one tooltip, which a press on a row, a scroll, a new text,
 * another category or a change of connection hides.
 */
import { useIsFocused } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { Keyboard, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import { NavButton } from '@/components/header/NavButton'
import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/LoadFailure'
import { NoConnectionScreen } from '@/components/NoConnectionScreen'
import { SearchBar } from '@/components/SearchBar'
import { SectionHeader } from '@/components/SectionHeader'
import { ListItemLoader } from '@/components/skeleton/ListItemLoader'
import { TextTooltip } from '@/components/TextTooltip'
import { NavButtonTypes, SearchTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { CatalogueList } from '@/features/catalogue/CatalogueList'
import { useOpenCatalogueRow } from '@/features/catalogue/useOpenCatalogueRow'
import { useVerifiedTooltip } from '@/features/catalogue/useVerifiedTooltip'
import { translateText } from '@/i18n/translate'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { ChipCategories } from '../finder/ChipCategories'
import { useCategorySwitch } from '../finder/useCategorySwitch'
import { useFinderCategories, type FinderRow } from '../finder/useFinderCategories'
import { useSearchHooks } from '../finder/useSearchHooks'

/** The finder: Bibles, languages and countries under one search field. */
export function GlobalSearch({ navigation, route }: ScreenProps<'DISCOVER_SEARCH'>) {
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  const language = useAppSelector((state) => state.settings.displayLanguageName)
  const { searchText, appliedText, currentFilter, onChangeText, setCurrentFilter } =
    useSearchHooks()
  const { categories, isLoadingInitialValues } = useFinderCategories(appliedText)
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const openRow = useOpenCatalogueRow(route.params?.onBibleSelectedToTranslate)
  // True while an empty category may still give way to another one, which makes renderData hold
  // back its "not found" message. With "king" typed and "kin" applied, isSearching and isOutdated
  // are both true: there are results, but for the earlier text.
  const maySwitch = useCategorySwitch({
    categories,
    currentFilter,
    isSearching: appliedText !== '',
    isOutdated: appliedText !== searchText,
    onSwitch: setCurrentFilter,
  })

  // The phone's and the browser's "back" lead where the back button does.
  useBackPress(useIsFocused() && route.params?.lastRoute === Routes.MY_BIBLE, () => {
    // Without the pop, this stack would keep the finder on top, and a later return to it would
    // show the finder again.
    navigation.popToTop()
    openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
  })

  // The row that the tooltip points at has moved or gone.
  useEffect(handleHideTooltip, [handleHideTooltip, searchText, currentFilter, isConnected])

  // Memoised because it goes down to the list, while this screen renders again for each typed
  // letter.
  const onItemPressed = useCallback(
    (row: FinderRow) => {
      Keyboard.dismiss()
      handleHideTooltip()
      openRow(row)
    },
    [handleHideTooltip, openRow],
  )

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    // Runs for every scroll event, also for the list's own return to its top. The keyboard stays
    // at offset 0 and at the negative offsets of an iOS bounce.
    handleHideTooltip()
    // Typing sends the list back to its top, which must not end the typing.
    if (nativeEvent.contentOffset.y > 0) Keyboard.dismiss()
  }

  // The first check that holds wins, so their order is the rule: the loader comes before the
  // connection screen, and both come before rows that are already there.
  function renderData() {
    const category = categories[currentFilter]
    if (isLoadingInitialValues) return <ListItemLoader />
    if (!isConnected) return <NoConnectionScreen />

    // Loading and failure matter only without rows. A category that has some keeps showing them
    // while more are loaded or after a later page fails.
    if (category.rows.length === 0) {
      // Draws nothing while rows or a switch may still come, since a message would flash up and
      // vanish.
      if (category.isLoading || maySwitch) return null
      // Must come before the empty message, or a failed request would be reported as a text
      // without matches.
      if (category.hasFailed) return <LoadFailure onRetry={category.retry} />
      return (
        <EmptyList
          hasImage={false}
          title={translateText('couldNotFindResult', { searchText: appliedText })}
          subtitle={translateText('trySearchingAgain')}
        />
      )
    }

    // The heading and resetKey follow searchText, so they change with the letter typed, before the
    // rows of the new text arrive. The key joins category and text, so a change of either one
    // makes a new key.
    return (
      <>
        {currentFilter === SearchTypes.BIBLES && searchText === '' && (
          <SectionHeader title={translateText('languageVersions', { language })} />
        )}
        <CatalogueList
          rows={category.rows}
          resetKey={`${currentFilter}: ${searchText}`}
          onItemPressed={onItemPressed}
          onVerifiedIconPress={handleShowTooltip}
          onScroll={onScroll}
          onLoadMore={category.fetchNextPage}
          isLoadingMore={category.isLoadingMore}
        />
      </>
    )
  }

  return (
    <View ref={screenRef} style={styles.screen}>
      <View style={styles.topRow}>
        <NavButton buttonType={NavButtonTypes.BACK} />
        <SearchBar
          autofocus
          autoCapitalize="none"
          value={searchText}
          onChangeText={onChangeText}
          onSubmit={Keyboard.dismiss}
          // Hidden, not removed: a connection that returns must not raise the keyboard.
          containerStyle={isConnected ? styles.field : styles.hidden}
        />
      </View>
      {isConnected && (
        <ChipCategories currentFilter={currentFilter} onFilterPress={setCurrentFilter} />
      )}
      {renderData()}
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

/**
 * The top row has a fixed height, so the back button keeps its place when the hidden field takes
 * up no space.
 */
const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.black },
  topRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(8),
    height: vs(80),
    paddingEnd: layout.SCREEN_MARGIN,
  },
  field: { flex: 1 },
  hidden: { display: 'none' },
}))
