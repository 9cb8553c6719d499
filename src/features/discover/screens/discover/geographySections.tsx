import { useMemo, useState } from 'react'

import { ChipList } from '@/components/controls/ChipList'
import type { Country, Language } from '@/core/records/geography'
import { useGetCountries, useGetLanguages } from '@/features/catalogue/geography/geographyHooks'
import { countHeading } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { getRandomItems } from './getRandomItems'
import { LoadedSection, type SectionLoad } from './LoadedSection'

const SHOWN_CHIPS = 6

interface Props<Item> {
  onItemPressed: (item: Item) => void
  onViewAll: () => void
}

export function LanguagesSection(props: Props<Language>) {
  const { languages, languagesCount, languagesLoading, hasFailed } = useGetLanguages()
  const withBibles = useMemo(() => languages.filter(({ filesets }) => filesets), [languages])
  return (
    <RandomChips
      {...props}
      hasFailed={hasFailed}
      kind="languages"
      items={withBibles}
      count={languagesCount}
      isLoading={languagesLoading}
    />
  )
}

export function CountriesSection(props: Props<Country>) {
  const { countries, countriesCount, countriesLoading, hasFailed } = useGetCountries()
  return (
    <RandomChips
      {...props}
      hasFailed={hasFailed}
      kind="countries"
      items={countries}
      count={countriesCount}
      isLoading={countriesLoading}
    />
  )
}

interface ChipsProps<Item> extends Props<Item>, SectionLoad {
  kind: 'languages' | 'countries'
  items: Item[]
  count: number
}

function RandomChips<Item extends { name: string }>(props: ChipsProps<Item>) {
  const { kind, items, count, onItemPressed, ...section } = props
  const styles = useStyles()

  // Picked once: a refresh of the list must not swap the chips under the user's finger.
  const [chips, setChips] = useState<Item[]>()
  if (!chips && items.length > 0) setChips(getRandomItems(items, SHOWN_CHIPS))

  return (
    <LoadedSection
      {...section}
      testID={`discover-${kind}`}
      title={count > 0 ? countHeading(kind, count) : translateText(kind)}
      isEmpty={!chips}
      height={2 * vs(35) + s(8) + vs(16)}
    >
      <ChipList data={chips ?? []} onItemPressed={onItemPressed} containerStyle={styles.chips} />
    </LoadedSection>
  )
}

const useStyles = makeStyles(() => ({
  chips: { paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(16) },
}))
