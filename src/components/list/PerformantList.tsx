import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import type { Ref } from 'react'
import { Keyboard } from 'react-native'

import { renderListScrollView } from '@/platform/listScrollView/renderListScrollView'
import { RefreshControl } from '@/platform/refreshControl/RefreshControl'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { LoadingIndicator } from '../loading/LoadingIndicator'
import { ListCell } from './ListCell'

/** Otherwise the list would stay scrolled down after a filter is cleared. */
const FREE_POSITION = { disabled: true }

/** FlashList's default on phones and half its default in browsers, for rows that render slowly. */
export const SHORT_DRAW_DISTANCE = 250

export interface PagingOptions {
  /** Enables pull-to-refresh. */
  onRefresh?: () => void
  isRefreshing?: boolean
  /** Called near the list's end; at once when the list is shorter than the screen. */
  onLoadMore?: () => void
  isLoadingMore?: boolean
}

interface Props<Item> extends Omit<FlashListProps<Item>, 'onRefresh'>, PagingOptions {
  ref?: Ref<FlashListRef<Item>>
}

/**
 * A virtualised list. Rows are recycled: memoise `data` and the row component, and keep no state in
 * a row that belongs to its record. It needs a bounded height.
 */
export function PerformantList<Item>(props: Props<Item>) {
  const { onRefresh, isRefreshing = false, onLoadMore, isLoadingMore, ...listProps } = props
  const styles = useStyles()
  const colors = useColors()

  return (
    <FlashList
      CellRendererComponent={ListCell}
      renderScrollComponent={renderListScrollView}
      maintainVisibleContentPosition={FREE_POSITION}
      keyboardShouldPersistTaps="handled"
      // Else the last rows stay behind the keyboard. `keyboardDismissMode` would close it in browsers
      // on any scroll, also on one that the app makes.
      onScrollBeginDrag={Keyboard.dismiss}
      onEndReached={onLoadMore}
      onEndReachedThreshold={0.5}
      refreshControl={
        onRefresh && (
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={onRefresh}
            colors={[colors.brand]}
            tintColor={colors.brand}
            progressBackgroundColor={colors.panel}
          />
        )
      }
      {...listProps}
      ListFooterComponent={
        isLoadingMore ? (
          <LoadingIndicator containerStyle={styles.footer} />
        ) : (
          listProps.ListFooterComponent
        )
      }
    />
  )
}

const useStyles = makeStyles(() => ({ footer: { paddingVertical: vs(20) } }))
