import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { View } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/LoadFailure'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import { SearchBar } from '@/components/SearchBar'
import type { ScreenNavigation } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { CatalogueList, type CatalogueRow, type RowSource } from './CatalogueList'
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
  const navigation = useNavigation<ScreenNavigation>()

  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

  function renderRows() {
    if (source.rows.length > 0) {
      return (
        <CatalogueList
          rows={source.rows}
          resetKey={filter.filterText}
          onItemPressed={onItemPressed}
          onLoadMore={source.fetchNextPage}
          isLoadingMore={source.isLoadingMore}
        />
      )
    }
    if (source.isLoading) return <LoadingIndicator />
    if (source.hasFailed) return <LoadFailure onRetry={source.retry} />
    return <EmptyList hasImage={false} title={translateText('noResultsFound')} />
  }

  if (isLoading) return <LoadingIndicator />
  return (
    <View style={styles.screen}>
      <SearchBar
        value={filter.searchText}
        onChangeText={filter.setSearchText}
        placeholder={placeholder}
        containerStyle={styles.field}
      />
      {renderRows()}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.black },
  field: { marginHorizontal: layout.SCREEN_MARGIN, marginVertical: vs(12) },
}))
