/*
 * Draws the frame of the finder: back button, search field, chips and tooltip, with the list left
 * to FinderResults. One search object from useFinderSearch feeds the field, the chips and the
 * results, so they share the same text and category. A press on a row's verified icon shows the
 * tooltip; scrolling, opening a row, or a change of text, category or connection hides it. The
 * first render holds just the top row and the tooltip, and a deferred one adds the rest.
 */
import { useIsFocused } from '@react-navigation/native'
import { useCallback, useDeferredValue, useEffect } from 'react'
import { Keyboard, View } from 'react-native'

import { NavButton } from '@/components/header/NavButton'
import { SearchBar } from '@/components/fields/SearchBar'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { NavButtonTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useOpenCatalogueRow } from '@/features/catalogue/lists/useOpenCatalogueRow'
import { useVerifiedTooltip } from '@/features/catalogue/lists/useVerifiedTooltip'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { ChipCategories } from './ChipCategories'
import { FinderResults } from './FinderResults'
import type { FinderRow } from './useFinderCategories'
import { useFinderSearch } from './useFinderSearch'

/** The finder: Bibles, languages and countries under one search field. */
export function GlobalSearch({ navigation, route }: ScreenProps<'DISCOVER_SEARCH'>) {
  const styles = useStyles()
  // FinderResults reads the connection as well: here it hides the field and the chips, there it
  // replaces the rows.
  const { isConnected } = useHasConnection()
  const search = useFinderSearch()
  const { searchText, currentFilter, onChangeText, setCurrentFilter } = search
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const openRow = useOpenCatalogueRow(route.params?.onBibleSelectedToTranslate)
  // Opening the screen takes a whole frame, so everything but the field renders in the next.
  const hasOpened = useDeferredValue(true, false)

  // The phone's and the browser's "back" lead where the back button does.
  useBackPress(useIsFocused() && route.params?.lastRoute === Routes.MY_BIBLE, () => {
    // Without the pop, this stack would keep the finder on top, and a later return to it would
    // show the finder again.
    navigation.popToTop()
    openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
  })

  // The row that the tooltip points at has moved or gone.
  useEffect(handleHideTooltip, [handleHideTooltip, searchText, currentFilter, isConnected])

  // FinderResults asks for memoised handlers, since this screen renders again for each typed
  // letter.
  const onItemPressed = useCallback(
    (row: FinderRow) => {
      // The keyboard and the tooltip go first, so that neither is left over the screen that opens.
      Keyboard.dismiss()
      handleHideTooltip()
      openRow(row)
    },
    [handleHideTooltip, openRow],
  )

  // FinderResults mounts only once hasOpened is true, so its queries start with the second render
  // too. Offline it stays mounted and shows the connection screen itself, while the chips are
  // removed.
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
          // Hidden, not unmounted: a connection that returns must not raise the keyboard.
          containerStyle={isConnected ? styles.field : styles.hidden}
        />
      </View>
      {hasOpened && isConnected && (
        <ChipCategories currentFilter={currentFilter} onFilterPress={setCurrentFilter} />
      )}
      {hasOpened && (
        <FinderResults
          search={search}
          onItemPressed={onItemPressed}
          onVerifiedIconPress={handleShowTooltip}
          onScroll={handleHideTooltip}
        />
      )}
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

/**
 * The fixed height of the top row keeps the back button in place when the hidden field takes up no
 * space.
 */
const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.page },
  topRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(8),
    height: vs(64),
    paddingEnd: layout.SCREEN_MARGIN,
  },
  field: { flex: 1 },
  hidden: { display: 'none' },
}))
