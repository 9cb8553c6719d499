import { useCallback, useLayoutEffect, useMemo } from 'react'
import { View } from 'react-native'

import { useSetHeader } from '@/components/header/headerOptions'
import { getNavButton } from '@/components/header/NavButton'
import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { getMappedBibles, type BibleRow } from '@/components/rows/catalogueRows'
import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { NavButtonTypes, ShareTypes } from '@/core/appTypes'
import type { RouteParams } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useChooseGospelFilmBible } from '@/features/films/useChooseGospelFilmBible'
import { share } from '@/features/sharing/share'
import { translateText } from '@/i18n/translate'
import discoverSearch from '@/resources/images/discover_search.png'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useGetDefaultLanguageBibles, useGetLanguageBibles } from '../../bibles/bibleListHooks'
import { CatalogueList } from '../../lists/CatalogueList'
import { useOpenCatalogueRow } from '../../lists/useOpenCatalogueRow'
import { useVerifiedTooltip } from '../../lists/useVerifiedTooltip'

type Route = 'DISCOVER_LANGUAGE_DETAIL' | 'SELECT_BIBLE_LANGUAGE' | 'TRANSLATE_LANGUAGE_DETAIL'
type PageLanguage = RouteParams[Route]['language']

const shareLanguage = ({ id, iso, name, autonym }: PageLanguage) =>
  share({
    type: ShareTypes.LANGUAGE,
    id,
    title: `${autonym || name} - ${translateText('language')}`,
    metadata: { params: { showHeader: true, language: { id, iso, name, autonym } } },
  })

/**
 * For the Gospel Films, the Bibles that have some. Otherwise, where the interface language has default
 * Bibles among them, only those are offered.
 */
function useBibleRows({ language, isSelectingGospelFilmBible }: RouteParams[Route]) {
  const { iso, bibles } = language
  const { languageBibles, languageBiblesLoading, hasFailed } = useGetLanguageBibles(iso)
  const defaults = useGetDefaultLanguageBibles(languageBibles)
  const rows = useMemo(() => {
    const all = languageBibles ?? []
    const withFilms =
      isSelectingGospelFilmBible && Array.isArray(bibles) ? bibles.map(({ id }) => id) : undefined
    const offered = withFilms
      ? all.filter(({ abbr }) => withFilms.includes(abbr))
      : defaults.length > 0
        ? defaults
        : all
    // The page names the language once; its rows do not repeat it.
    return getMappedBibles(offered).map((row) => ({ ...row, language: '' }))
  }, [defaults, languageBibles, bibles, isSelectingGospelFilmBible])
  return { rows, isLoading: languageBiblesLoading, hasFailed }
}

/** The Bibles of a language. */
export function LanguageDetail({ route }: ScreenProps<Route>) {
  const { language, showHeader, hideShare, isSelectingGospelFilmBible } = route.params
  const styles = useStyles()
  const { rows, isLoading, hasFailed } = useBibleRows(route.params)
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const openRow = useOpenCatalogueRow(route.params.onBibleSelectedToTranslate)
  const chooseFilmBible = useChooseGospelFilmBible()
  const setHeader = useSetHeader()

  useLayoutEffect(() => {
    const shareButton = getNavButton(NavButtonTypes.SHARE, {
      onPress: () => shareLanguage(language),
    })
    setHeader({
      title: showHeader ? '' : language.autonym || language.name,
      headerRight: showHeader && !hideShare ? shareButton : undefined,
    })
  }, [setHeader, language, showHeader, hideShare])

  const chooseBible = useCallback(
    (row: BibleRow) => {
      handleHideTooltip()
      if (isSelectingGospelFilmBible) chooseFilmBible(row.abbr)
      else openRow(row)
    },
    [handleHideTooltip, isSelectingGospelFilmBible, chooseFilmBible, openRow],
  )

  const header = (
    <View style={styles.header}>
      {showHeader && <Names language={language} />}
      {showHeader && !isLoading && rows.length > 0 && (
        <SectionHeader title={translateText('languageBibles', { language: language.name })} />
      )}
    </View>
  )

  return (
    <View ref={screenRef} style={styles.screen}>
      {isLoading || hasFailed || rows.length === 0 ? (
        <>
          {header}
          {isLoading ? (
            <LoadingIndicator />
          ) : hasFailed ? (
            <LoadFailure />
          ) : (
            <EmptyList
              image={discoverSearch}
              title={translateText('noContentAvailable')}
              containerStyle={styles.empty}
            />
          )}
        </>
      ) : (
        <CatalogueList
          key={language.iso}
          rows={rows}
          onItemPressed={chooseBible}
          onVerifiedIconPress={handleShowTooltip}
          onScroll={handleHideTooltip}
          ListHeaderComponent={header}
        />
      )}
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

function Names({ language: { autonym, name } }: { language: PageLanguage }) {
  const styles = useStyles()
  return (
    <View style={styles.names}>
      <Text variant="headingFour" role="heading">
        {autonym || name}
      </Text>
      {!!autonym && autonym !== name && <Text variant="headingFour">{`(${name})`}</Text>}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.page },
  empty: { paddingTop: vs(48) },
  header: { paddingTop: vs(24) },
  names: { marginBottom: vs(12), marginHorizontal: layout.SCREEN_MARGIN },
}))
