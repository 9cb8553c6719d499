import { useMemo } from 'react'

import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import {
  getMappedBibles,
  getMappedCountries,
  getMappedLanguages,
  type CountryRow,
  type LanguageRow,
} from '@/components/rows/catalogueRows'
import { Text } from '@/components/Text'
import type { WireBible } from '@/core/records/bible'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { changeJXRToESVParagraph } from '@/core/utils/versionCodes'
import { useGetDownloadedBibles } from '@/features/downloads/downloadHooks'
import { translateText } from '@/i18n/translate'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useGetAllBibles } from '../../bibles/bibleListHooks'
import { useInfiniteBiblesQuery } from '../../bibles/useInfiniteBiblesQuery'
import { useGetCountries, useGetLanguages } from '../../geography/geographyHooks'
import type { BibleItem } from '../../lists/BibleListItem'
import { CatalogueList } from '../../lists/CatalogueList'
import { CatalogueRows } from '../../lists/CatalogueRows'

export type SelectableRow = BibleItem | CountryRow | LanguageRow

interface Props {
  onItemPressed: (row: SelectableRow) => void
}

/** The society's editions carry its name, but are known by the version code "ESV". */
function isFound({ abbr, name, vname }: WireBible, searchText: string) {
  const queries = /^esv$/i.test(searchText) ? ['lumoras', searchText] : [removeAccents(searchText)]
  return [changeJXRToESVParagraph(abbr), name, vname ?? ''].some((text) =>
    queries.some((query) => sanitizedMatch(text, query)),
  )
}

export function LanguageBibles({ onItemPressed }: Props) {
  const displayLanguage = useAppSelector((state) => state.settings.displayLanguageLocale)
  const source = useInfiniteBiblesQuery(displayLanguage)

  return <CatalogueRows source={source} onItemPressed={onItemPressed} />
}

/** The Bibles, then the countries, then the languages that match the text. */
export function SearchResults({ searchText, onItemPressed }: Props & { searchText: string }) {
  const { allBibles, allBiblesLoading, hasFailed: biblesFailed } = useGetAllBibles()
  const { countries, countriesLoading, hasFailed: countriesFailed } = useGetCountries()
  const { languages, languagesLoading, hasFailed: languagesFailed } = useGetLanguages()

  const rows = useMemo<SelectableRow[]>(
    () => [
      ...getMappedBibles(allBibles.filter((bible) => isFound(bible, searchText))),
      ...getMappedCountries(countries, searchText),
      ...getMappedLanguages(languages, searchText),
    ],
    [allBibles, countries, languages, searchText],
  )

  if (allBiblesLoading || countriesLoading || languagesLoading) return <LoadingIndicator />
  const source = { rows, hasFailed: biblesFailed || countriesFailed || languagesFailed }
  return <CatalogueRows source={source} resetKey={searchText} onItemPressed={onItemPressed} />
}

export function DownloadedBibles({ onItemPressed }: Props) {
  const styles = useStyles()
  const downloadedBibles = useGetDownloadedBibles()
  const rows = useMemo(() => getMappedBibles(downloadedBibles), [downloadedBibles])

  return (
    <CatalogueList
      rows={rows}
      onItemPressed={onItemPressed}
      ListHeaderComponent={
        <Text variant="bodyTextTwo" style={styles.notice} testID="select-bible-no-connection">
          {translateText('theFollowingVersionsHaveBeen')}
        </Text>
      }
    />
  )
}

const useStyles = makeStyles(() => ({
  notice: { marginVertical: vs(24), paddingHorizontal: layout.SCREEN_MARGIN, textAlign: 'center' },
}))
