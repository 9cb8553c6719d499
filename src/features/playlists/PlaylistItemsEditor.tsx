import { useMemo, useState, type ReactNode } from 'react'
import { View } from 'react-native'

import { ReorderableList } from '@/components/list/ReorderableList'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { reportFailure } from '@/components/failures/reportFailure'
import { getMappedPlaylistItems, type PlaylistItemRow } from '@/components/rows/playlistItemRows'
import { Text } from '@/components/Text'
import { SwipeActionTypes } from '@/core/appTypes'
import type { PlaylistItem } from '@/core/records/playlist'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { indexById } from '@/core/utils/indexById'
import { countItems } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

interface Props {
  items: PlaylistItem[]
  /** The items are being reloaded. */
  isLoading: boolean
  /** Returns the thunk that saves these items in this order, and deletes the others. */
  keep: (itemIds: string[]) => AppThunk<Promise<Outcome>>
  children: ReactNode
}

/** The passages of a playlist or plan day, to reorder and delete. `children` scroll above them. */
export function PlaylistItemsEditor({ items, isLoading, keep, children }: Props) {
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()

  // The new order shows while it is being sent. After a failure the stored one shows again.
  const [sentIds, setSentIds] = useState<string[]>()
  const rows = useMemo(() => {
    const byId = indexById(items)
    return getMappedPlaylistItems({ items: sentIds?.flatMap((id) => byId.get(id) ?? []) ?? items })
  }, [items, sentIds])

  const keepItems = useNoConnectionCallback(async (kept: PlaylistItemRow[]) => {
    const itemIds = kept.map(({ id }) => String(id))
    if (items.every(({ id }, index) => id === itemIds[index])) return
    setSentIds(itemIds)
    await reportFailure(dispatch(keep(itemIds)))
    setSentIds(undefined)
  })

  return (
    <ReorderableList
      testID="edit-playlist-list"
      data={rows}
      // An item that arrives while a row is dragged would be missing from the new order, and deleted.
      isLocked={isLoading || sentIds !== undefined}
      onDragEnd={({ data }) => void keepItems(data)}
      itemsCanSwipe
      rightSwipeActions={[
        {
          type: SwipeActionTypes.DELETE,
          onPress: (row) => void keepItems(rows.filter(({ id }) => id !== row.id)),
        },
      ]}
      contentContainerStyle={listEnd}
      ListHeaderComponent={
        <>
          {children}
          <View style={styles.heading}>
            <Text variant="headingSix" role="heading">
              {countItems(items.length)}
            </Text>
            {items.length > 0 && (
              <Text variant="bodyTextTwo" color="secondaryText">
                {translateText('tapAndDragToReorder')}
              </Text>
            )}
          </View>
        </>
      }
    />
  )
}

const useStyles = makeStyles(() => ({
  heading: { gap: vs(4), paddingVertical: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
