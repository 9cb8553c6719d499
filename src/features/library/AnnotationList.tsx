import { useEffect, useMemo, useRef, useState, type ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import { EmptyList } from '@/components/list/EmptyList'
import { List, type ListHandle } from '@/components/list/List'
import { useDeleteWithUndo } from '@/components/list/useDeleteWithUndo'
import { LoadFailure } from '@/components/failures/LoadFailure'
import type { ListRow } from '@/components/rows/ListRow'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { Snackbar } from '@/components/overlays/Snackbar'
import { ButtonTypes, SwipeActionTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import type { AnnotationId, AnnotationKind } from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import { isSameId } from '@/core/utils/isSameId'
import type { AnnotationPages } from '@/features/annotations/useAnnotationPages'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

const texts = {
  notes: { none: 'noNotes', hint: 'whenYouLeaveANote', deleted: 'noteDeleted' },
  bookmarks: { none: 'noBookmarks', hint: 'whenYouLeaveABookmark', deleted: 'bookmarkRemoved' },
  highlights: {
    none: 'noHighlights',
    hint: 'whenYouHighlightVersesIn',
    deleted: 'highlightRemoved',
  },
} as const

interface Props<Row> {
  kind: AnnotationKind
  pages: AnnotationPages
  /** The filtered rows of `pages.records`. Memoise them. */
  rows: Row[]
  onItemPressed: (row: Row) => void
  /** Shown above the list, but not if the user has no records at all. */
  filters?: ReactNode
  isFiltered?: boolean
  /** The list scrolls to the top when this changes. */
  filterText?: string
  /** Rendered above the list. `hiddenIds` are the records whose deletion can still be undone. */
  renderControl?: (hiddenIds: ReadonlySet<AnnotationId>) => ReactNode
}

/** The list of notes, bookmarks or highlights, with paging, and deletion with "Undo". */
export function AnnotationList<Row extends ListRow & { id: AnnotationId }>(props: Props<Row>) {
  const { kind, pages, rows, onItemPressed, filters, filterText } = props
  // Both are checked, since the rows change a moment after the text.
  const isFiltered = Boolean(props.isFiltered || filterText)
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  const playerHeight = useHasMiniPlayer() ? layout.MINI_PLAYER_HEIGHT : 0
  const paddingBottom = useSafeAreaInsets().bottom + playerHeight

  const { hiddenIds, onDelete, snackbar } = useDeleteWithUndo({
    remove: (record: AnnotationPages['records'][number]) => writeAnnotation(kind, 'DELETE', record),
    // A deletion moves records from one page of the service's list to another.
    onSettled: pages.reload,
    undoesLastOnly: kind === 'highlights',
  })
  const shown = useMemo(() => rows.filter(({ id }) => !hiddenIds.has(id)), [rows, hiddenIds])
  const data = useMemo(() => [{ data: shown }], [shown])

  const list = useRef<ListHandle>(null)
  useEffect(() => {
    list.current?.scrollToTop()
  }, [filterText])

  function onDeletePress({ id }: Row) {
    const record = pages.records.find((entry) => isSameId(entry.id, id))
    if (!isConnected) showNoConnectionDialog()
    else if (record) onDelete(record)
  }

  function renderEmpty() {
    if (pages.hasFailed) return <LoadFailure />
    return (
      <EmptyList
        isFiltered={isFiltered}
        title={translateText(texts[kind].none)}
        subtitle={translateText(texts[kind].hint)}
        buttonProps={{ text: translateText('goToBible'), onPress: goToBible }}
        containerStyle={styles.empty}
      />
    )
  }

  function goToBible() {
    if (kind === 'bookmarks') openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
    else openTab(Routes.TABS_BIBLE)
  }

  // The filters stay during a reload: unmounting the search field would close the keyboard.
  const [hadFilters, setHadFilters] = useState(false)
  const hasFilters = isFiltered || (pages.isLoading ? hadFilters : shown.length > 0)
  if (hasFilters !== hadFilters) setHadFilters(hasFilters)

  return (
    <View style={styles.screen}>
      {props.renderControl?.(hiddenIds)}
      {hasFilters && !!filters && <View style={styles.filters}>{filters}</View>}
      {pages.hasFailed && shown.length > 0 && (
        <Button
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('tryAgain')}
          onPress={retryFailed}
        />
      )}
      {pages.isLoading ? (
        <ListItemLoader
          hasSearchBar={!hasFilters && !!filters}
          hasFilterCircles={!hasFilters && kind === 'highlights'}
        />
      ) : (
        <List
          listRef={list}
          data={data}
          hasSections={false}
          onItemPressed={onItemPressed}
          itemsCanSwipe
          rightSwipeActions={[{ type: SwipeActionTypes.DELETE, onPress: onDeletePress }]}
          onLoadMore={pages.fetchNextPage}
          isLoadingMore={pages.isLoadingMore}
          onRefresh={pages.refresh}
          isRefreshing={pages.isRefreshing}
          ListEmptyComponent={renderEmpty()}
          contentContainerStyle={{ paddingBottom }}
          testID={`${kind}-list`}
        />
      )}
      <Snackbar
        {...snackbar}
        labelText={translateText(texts[kind].deleted)}
        contentContainerStyle={{ paddingBottom }}
        testID={`${kind}-snackbar`}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  filters: { gap: vs(12), paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(8) },
  empty: { paddingTop: vs(72) },
}))
