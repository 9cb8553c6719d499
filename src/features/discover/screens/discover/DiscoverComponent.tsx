import { useFocusEffect, useScrollToTop } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { ScrollView, View, type ScrollViewInstance } from 'react-native'

import { NoConnectionScreen } from '@/components/failures/NoConnectionScreen'
import { openUrl } from '@/components/openUrl'
import { SearchBar } from '@/components/fields/SearchBar'
import { SectionHeader } from '@/components/list/SectionHeader'
import { TabHeader } from '@/components/header/TabHeader'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { TouchableMask } from '@/components/controls/TouchableMask'
import { config } from '@/config'
import { SearchTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useVerifiedTooltip } from '@/features/catalogue/lists/useVerifiedTooltip'
import { MiniPlayerSpace } from '@/features/player/MiniPlayerSpace'
import { TabSnackbar } from '@/features/player/TabSnackbar'
import { searchSaveLastFromGlobal } from '@/features/search/searchActions'
import type { FinderFilter } from '@/features/search/searchSlice'
import { ShareCard } from '@/features/sharing/ShareCard'
import { translateText } from '@/i18n/translate'
import { scrollToTop } from '@/platform/scrollToTop/scrollToTop'
import { useNotice } from '@/store/shared/hooks/useNotice'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { BibleVersionsSection } from './BibleVersionsSection'
import { DiscoverDecisionCard } from './DiscoverDecisionCard'
import { FeaturedCollectionsSection } from './FeaturedCollectionsSection'
import { CountriesSection, LanguagesSection } from './geographySections'
import { NextStepSection } from './NextStepSection'
import { getHasBibleVersions } from './useBibleVersions'

/** Keeps the visible sections in place when one above them changes its height. */
const SCROLL_ANCHOR = { minIndexForVisible: 0 }

export function DiscoverComponent({ navigation }: ScreenProps<'DISCOVER'>) {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const hasContent = useAppSelector(
    (state) => getHasConnection(state) || getHasBibleVersions(state),
  )
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const { guard, snackbar } = useNotice()

  const scrollView = useRef<ScrollViewInstance>(null)
  useScrollToTop(scrollView)
  useFocusEffect(
    useCallback(() => {
      if (scrollView.current) scrollToTop(scrollView.current)
      return handleHideTooltip
    }, [handleHideTooltip]),
  )

  const viewAll = (category: FinderFilter) =>
    guard(() => {
      dispatch(searchSaveLastFromGlobal('', category))
      navigation.navigate(Routes.DISCOVER_SEARCH)
    })

  return (
    <View ref={screenRef} style={styles.screen}>
      <ScrollView
        ref={scrollView}
        testID="discover-screen"
        alwaysBounceVertical={false}
        keyboardShouldPersistTaps="handled"
        maintainVisibleContentPosition={SCROLL_ANCHOR}
        // Browsers report no start of a drag.
        onScroll={tooltipData.visible ? handleHideTooltip : undefined}
        scrollEventThrottle={100}
        contentContainerStyle={styles.content}
      >
        <TabHeader title="discover" />
        {hasContent ? (
          <>
            <View style={[styles.margins, styles.search]}>
              <TouchableMask
                testID="discover-search"
                aria-label={translateText('search')}
                onPress={() => navigation.navigate(Routes.DISCOVER_SEARCH)}
              >
                <SearchBar touchableMasked />
              </TouchableMask>
            </View>
            <FeaturedCollectionsSection />
            <BibleVersionsSection
              onViewAll={viewAll(SearchTypes.BIBLES)}
              onVerifiedIconPress={handleShowTooltip}
            />
            <DiscoverDecisionCard onPress={() => navigation.navigate(Routes.DISCOVER_DECISION)} />
            <SectionHeader title={translateText('spreadGodsWord')}>
              <View style={[styles.margins, styles.share]}>
                <ShareCard />
              </View>
            </SectionHeader>
            <LanguagesSection
              onViewAll={viewAll(SearchTypes.LANGUAGES)}
              onItemPressed={guard((language) =>
                navigation.navigate(Routes.DISCOVER_LANGUAGE_DETAIL, { language }),
              )}
            />
            <CountriesSection
              onViewAll={viewAll(SearchTypes.COUNTRIES)}
              onItemPressed={guard((country) =>
                navigation.navigate(Routes.DISCOVER_COUNTRY_DETAIL, { country }),
              )}
            />
            <NextStepSection onPress={guard(() => openUrl(config.becomeAChristianUrl))} />
          </>
        ) : (
          <NoConnectionScreen />
        )}
        <MiniPlayerSpace extra={30} />
      </ScrollView>
      <TabSnackbar {...snackbar} testID="account-snackbar" />
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  content: { flexGrow: 1 },
  margins: { marginHorizontal: layout.SCREEN_MARGIN },
  search: { marginBottom: vs(8) },
  share: { marginBottom: vs(16) },
}))
