import { View } from 'react-native'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { SearchBar } from '@/components/fields/SearchBar'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { CatalogueRow } from './CatalogueList'
import { CatalogueRows, type RowSource } from './CatalogueRows'
import type { useFilterText } from './useFilterText'

interface Props<Row> {
  title: string
  placeholder: string
  filter: ReturnType<typeof useFilterText>
  source: RowSource<Row>
  /** Whether the whole page shows as loading, including the search field. */
  isLoading: boolean
  /** Memoise it. */
  onItemPressed: (row: Row) => void
}

/** A page that lists countries or languages under a field that filters them. */
export function FilteredList<Row extends CatalogueRow>(props: Props<Row>) {
  const { title, placeholder, filter, source, isLoading, onItemPressed } = props
  const styles = useStyles()

  useScreenTitle(title)

  if (isLoading) return <LoadingIndicator />
  return (
    <View style={styles.screen}>
      <SearchBar
        value={filter.searchText}
        onChangeText={filter.setSearchText}
        placeholder={placeholder}
        containerStyle={styles.field}
      />
      <CatalogueRows source={source} resetKey={filter.filterText} onItemPressed={onItemPressed} />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.page },
  field: { marginHorizontal: layout.SCREEN_MARGIN, marginVertical: vs(12) },
}))
