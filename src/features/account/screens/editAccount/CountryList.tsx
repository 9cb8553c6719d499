import type { FlashListRef } from '@shopify/flash-list'
import { useCallback, useLayoutEffect, useMemo, useRef } from 'react'

import { Icon } from '@/components/Icon'
import { PerformantList } from '@/components/list/PerformantList'
import { SearchBar } from '@/components/fields/SearchBar'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { useFilterText } from '@/features/catalogue/lists/useFilterText'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

interface Option {
  code: string
  name: string
}

interface Props {
  options: Option[]
  chosen: string
  onChoose: (code: string) => void
}

/** Countries under a field that filters them. */
export function CountryList({ options, chosen, onChoose }: Props) {
  const styles = useStyles()
  const list = useRef<FlashListRef<Option>>(null)
  const { searchText, setSearchText, filterText } = useFilterText()
  const found = useMemo(() => {
    const query = removeAccents(filterText)
    return query ? options.filter(({ name }) => sanitizedMatch(name, query)) : options
  }, [options, filterText])

  useLayoutEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false })
  }, [filterText])

  const renderItem = useCallback(
    ({ item: { code, name } }: { item: Option }) => (
      <Touchable
        role="radio"
        aria-label={name}
        aria-checked={code === chosen}
        onPress={() => onChoose(code)}
        style={styles.row}
      >
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {code === chosen && <Icon name="check" />}
      </Touchable>
    ),
    [chosen, onChoose, styles],
  )

  return (
    <>
      <SearchBar
        value={searchText}
        onChangeText={setSearchText}
        placeholder={translateText('searchForACountry')}
        autoCorrect={false}
        containerStyle={styles.search}
      />
      {found.length > 0 ? (
        <PerformantList ref={list} data={found} renderItem={renderItem} />
      ) : (
        <Text color="secondaryText" style={styles.nothing}>
          {translateText('noResultsFound')}
        </Text>
      )}
    </>
  )
}

const useStyles = makeStyles(() => ({
  search: { margin: s(16) },
  row: { flexDirection: 'row', alignItems: 'center', height: vs(48), paddingHorizontal: s(24) },
  name: { flex: 1 },
  nothing: { padding: s(24), textAlign: 'center' },
}))
