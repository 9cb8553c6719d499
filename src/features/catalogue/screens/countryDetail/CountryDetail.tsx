import { useMemo } from 'react'
import { View } from 'react-native'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { Text } from '@/components/Text'
import { ListItemTypes } from '@/core/appTypes'
import type { Language } from '@/core/records/geography'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import discoverSearch from '@/resources/images/discover_search.png'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useGetCountryLanguages } from '../../geography/geographyHooks'

type Props = ScreenProps<'DISCOVER_COUNTRY_DETAIL' | 'SELECT_BIBLE_COUNTRY'>

const toRow = (language: Language) => ({
  ...language,
  type: ListItemTypes.LANGUAGE,
  title: language.autonym || language.name,
  description: language.name,
})

/** The languages spoken in a country. */
export function CountryDetail({ navigation, route }: Props) {
  const { country, showHeading, isSelecting, onBibleSelectedToTranslate } = route.params
  const styles = useStyles()
  const safeEnd = useSafeListEnd()
  const { languages, languagesCount, languagesLoading, hasFailed } = useGetCountryLanguages({
    countryCode: country.codes.isoA2 ?? '',
  })
  const sections = useMemo(() => [{ data: languages.map(toRow) }], [languages])

  useScreenTitle(showHeading ? '' : country.name)

  function openLanguage(language: Language) {
    const page = isSelecting ? Routes.SELECT_BIBLE_LANGUAGE : Routes.DISCOVER_LANGUAGE_DETAIL
    navigation.navigate(page, { language, onBibleSelectedToTranslate })
  }

  const heading = showHeading && (
    <Text variant="headingFour" role="heading" style={styles.text}>
      {country.name}
    </Text>
  )

  if (languagesLoading || hasFailed) {
    return (
      <View style={styles.screen}>
        {heading}
        {hasFailed ? <LoadFailure /> : <LoadingIndicator />}
      </View>
    )
  }

  if (languages.length === 0) {
    return (
      <View style={styles.screen}>
        {heading}
        <EmptyList
          image={discoverSearch}
          title={translateText('noContentAvailable')}
          containerStyle={styles.empty}
        />
      </View>
    )
  }

  return (
    <View style={styles.screen}>
      <List
        data={sections}
        contentContainerStyle={safeEnd}
        hasSections={false}
        onItemPressed={openLanguage}
        ListHeaderComponent={
          <>
            {heading}
            <Text
              color="bodyText"
              style={[styles.text, styles.sentence, !showHeading && styles.centred]}
            >
              {translateText('biblesAreAvailableInThe', {
                country: country.name,
                number: languagesCount,
              })}
            </Text>
          </>
        }
      />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.page },
  empty: { paddingTop: vs(48) },
  text: { marginTop: vs(24), marginHorizontal: layout.SCREEN_MARGIN },
  sentence: { marginBottom: vs(40) },
  centred: { textAlign: 'center' },
}))
