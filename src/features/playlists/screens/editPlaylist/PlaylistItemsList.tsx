import { useMemo, useState, type ReactNode } from 'react'
import { View } from 'react-native'

import { ReorderableList } from '@/components/list/ReorderableList'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { reportFailure } from '@/components/reportFailure'
import { getMappedPlaylistItems } from '@/components/rows/playlistItemRows'
import { Text } from '@/components/Text'
import { SwipeActionTypes } from '@/core/appTypes'
import type { Playlist } from '@/core/records/playlist'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { updatePlaylist } from '../../playlistActions'
import { indexById } from '../../playlistRecords'

/** The passages to drag and remove, below `children`. */
export function PlaylistItemsList(props: { playlist: Playlist; children: ReactNode }) {
  const { id: playlistId, items: stored, state } = props.playlist
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()

  // Shown while it is being sent; after a failure the stored order is back.
  const [sentIds, setSentIds] = useState<string[]>()
  const rows = useMemo(() => {
    const byId = indexById(stored)
    return getMappedPlaylistItems({ items: sentIds?.flatMap((id) => byId.get(id) ?? []) ?? stored })
  }, [stored, sentIds])

  async function keepItems(kept: typeof rows) {
    const itemIds = kept.map(({ id }) => String(id))
    if (stored.every(({ id }, at) => id === itemIds[at])) return
    setSentIds(itemIds)
    await reportFailure(dispatch(updatePlaylist({ playlistId, itemIds })))
    setSentIds(undefined)
  }

  return (
    <ReorderableList
      testID="edit-playlist-list"
      data={rows}
      isLocked={state.loading || sentIds !== undefined}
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
          {props.children}
          <View style={styles.header}>
            <Text variant="headingSix" role="heading">
              {translateText('numberItems', { number: stored.length })}
            </Text>
            <Text variant="bodyTextTwo" color="sixtyPercentWhite">
              {translateText('tapAndDragToReorder')}
            </Text>
          </View>
        </>
      }
    />
  )
}

const useStyles = makeStyles(() => ({
  header: { gap: vs(4), paddingVertical: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
