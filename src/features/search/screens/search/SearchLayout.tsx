import { useState, type ReactNode } from 'react'
import { Keyboard, View, type ImageSourcePropType } from 'react-native'

import { NavButton } from '@/components/header/NavButton'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import type { ListItemRecord } from '@/components/list/listEntries'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { NoConnectionScreen } from '@/components/failures/NoConnectionScreen'
import type { ListRow } from '@/components/rows/ListRow'
import { SearchBar } from '@/components/fields/SearchBar'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { NavButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useAnnouncement } from '@/platform/screenReader/useAnnouncement'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import type { SearchField, SearchStatus } from './useSearch'

interface Props<Row extends ListRow> {
  field: SearchField
  status: SearchStatus
  /** Some or all of the results are missing. */
  hasFailed: boolean
  filters?: ReactNode
  /** Takes the place of the empty panel until something is submitted. */
  recentSearches?: ReactNode
  data: ListItemRecord<Row>[]
  emptyImage: ImageSourcePropType
  emptyTitle: string
  emptySubtitle: string
  onItemPressed: (row: Row) => void
  onLoadMore?: () => void
  isLoadingMore?: boolean
}

export function SearchLayout<Row extends ListRow>(props: Props<Row>) {
  const { field, status, emptyImage } = props
  const { isConnected } = useHasConnection()
  const styles = useStyles()
  const safeEnd = useSafeListEnd()

  // When the connection returns, the field must not open the keyboard over another screen.
  const [hasBeenHidden, setHasBeenHidden] = useState(false)
  if (!isConnected && !hasBeenHidden) setHasBeenHidden(true)

  const found = props.data.flatMap(({ title, data }) => (title && data?.length ? title : []))
  useAnnouncement(status === 'ended' ? found.join(', ') : undefined)

  function pressRow(row: Row) {
    Keyboard.dismiss()
    props.onItemPressed(row)
  }

  function renderContent() {
    if (!isConnected) return <NoConnectionScreen />
    switch (status) {
      case 'idle':
        return (
          props.recentSearches || (
            <EmptyList image={emptyImage} title={props.emptyTitle} subtitle={props.emptySubtitle} />
          )
        )
      case 'loading':
        return <ListItemLoader />
      case 'ended':
        if (props.hasFailed && props.data.every(({ data }) => !data?.length)) {
          return <LoadFailure />
        }
        return (
          <List
            testID="search-results"
            data={props.data}
            contentContainerStyle={safeEnd}
            onItemPressed={pressRow}
            onLoadMore={props.onLoadMore}
            isLoadingMore={props.isLoadingMore}
            ListFooterComponent={props.hasFailed ? <LoadFailure isFooter /> : null}
            ListEmptyComponent={
              <EmptyList image={emptyImage} title={translateText('noResultsFound')} />
            }
          />
        )
    }
  }

  return (
    <View style={styles.screen} testID="search-screen">
      <View style={styles.header}>
        <NavButton buttonType={NavButtonTypes.BACK} />
        {isConnected && (
          <SearchBar
            autofocus={!hasBeenHidden}
            value={field.currentSearchText}
            onChangeText={field.onChangeText}
            onSubmit={field.onSubmitSearch}
            containerStyle={styles.field}
          />
        )}
      </View>
      {isConnected && props.filters && <View style={styles.filters}>{props.filters}</View>}
      <View style={styles.content}>{renderContent()}</View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.page },
  header: { height: vs(64), flexDirection: 'row', alignItems: 'center', gap: s(8) },
  field: { flex: 1, marginEnd: ms(24) },
  filters: { paddingHorizontal: ms(24), paddingVertical: vs(8) },
  content: { flex: 1, overflow: 'hidden' },
}))
