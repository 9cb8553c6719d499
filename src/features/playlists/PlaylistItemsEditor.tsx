import { useMemo, useState, type ReactNode } from 'react'
import { View } from 'react-native'

import { ReorderableList } from '@/components/list/ReorderableList'
import { reorder, useListEdits } from '@/components/list/useListEdits'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { reportFailure } from '@/components/failures/reportFailure'
import { getMappedPlaylistItems, type PlaylistItemRow } from '@/components/rows/playlistItemRows'
import { Snackbar } from '@/components/overlays/Snackbar'
import { Text } from '@/components/Text'
import { SwipeActionTypes } from '@/core/appTypes'
import type { PlaylistItem } from '@/core/records/playlist'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { indexById } from '@/core/utils/indexById'
import { countItems } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import type { RootState } from '@/store/rootState'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { ItemChanges } from './savePlaylistChanges'

interface Props {
  getItems: (state: RootState) => PlaylistItem[] | undefined
  /** The items are being reloaded. */
  isLoading: boolean
  save: (changes: ItemChanges) => AppThunk<Promise<Outcome>>
  children: ReactNode
}

/** The passages of a playlist or plan day, to reorder and delete. `children` scroll above them. */
export function PlaylistItemsEditor({ getItems, isLoading, save, children }: Props) {
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()

  const items = useAppSelector(getItems)
  const { hiddenIds, onDelete, snackbar, move } = useListEdits({
    getIds: (state) => getItems(state)?.map(({ id }) => id),
    save: (itemIds, deletedIds) => save({ itemIds, deletedIds }),
  })
  const deleteItem = useNoConnectionCallback(({ id }: PlaylistItemRow) =>
    onDelete({ id: String(id) }),
  )

  // A new order shows at once, even if it has to wait until an earlier change has been sent.
  const [sentIds, setSentIds] = useState<string[]>()
  const rows = useMemo(() => {
    const byId = indexById(items ?? [])
    const ids = sentIds ? reorder([...byId.keys()], sentIds) : [...byId.keys()]
    const shown = ids.flatMap((id) => (hiddenIds.has(id) ? [] : (byId.get(id) ?? [])))
    return getMappedPlaylistItems({ items: shown })
  }, [items, sentIds, hiddenIds])

  const moveItems = useNoConnectionCallback(async (moved: PlaylistItemRow[]) => {
    const itemIds = moved.map(({ id }) => String(id))
    setSentIds(itemIds)
    await reportFailure(dispatch(move(itemIds)))
    setSentIds(undefined)
  })

  return (
    <View style={styles.screen}>
      <ReorderableList
        testID="edit-playlist-list"
        data={rows}
        // New rows would move the others while one is being dragged.
        isLocked={isLoading || sentIds !== undefined}
        onDragEnd={({ data }) => void moveItems(data)}
        itemsCanSwipe
        rightSwipeActions={[{ type: SwipeActionTypes.DELETE, onPress: deleteItem }]}
        contentContainerStyle={listEnd}
        ListHeaderComponent={
          <>
            {children}
            <View style={styles.heading}>
              <Text variant="headingSix" role="heading">
                {countItems(rows.length)}
              </Text>
              {rows.length > 0 && (
                <Text variant="bodyTextTwo" color="secondaryText">
                  {translateText('tapAndDragToReorder')}
                </Text>
              )}
            </View>
          </>
        }
      />
      <Snackbar {...snackbar} labelText={translateText('deleted')} />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  heading: { gap: vs(4), paddingVertical: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
