import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { List } from '@/components/list/List'
import { SHORT_DRAW_DISTANCE } from '@/components/list/PerformantList'
import { useGradualRows } from '@/components/list/useGradualRows'
import { getMappedPlaylistItems } from '@/components/rows/playlistItemRows'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import type { Playlist } from '@/core/records/playlist'
import { useVerifiedTooltip } from '@/features/catalogue/lists/useVerifiedTooltip'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { layout } from '@/theme/layout'

import { PlaylistActionItem } from '../../PlaylistActionItem'
import { PlaylistDetailControls } from './PlaylistDetailControls'
import { useFollowPlayingRow } from './useFollowPlayingRow'
import { usePlaylistPlayback } from './usePlaylistPlayback'

interface Props {
  playlist: Playlist
  isSelfAuthored: boolean
  onTranslatePress: (() => void) | undefined
}

/** The controls and rows of a playlist that has passages. */
export function PlaylistDetailContent({ playlist, ...controls }: Props) {
  const { items, temporaryItems } = playlist
  const { isConnected } = useHasConnection()
  const playerHeight = useHasMiniPlayer() ? layout.MINI_PLAYER_HEIGHT : 0
  const paddingBottom = useSafeAreaInsets().bottom + playerHeight
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const { currentItemId, isPlaying, onPlayPress, onItemPress } = usePlaylistPlayback(playlist)

  const rows = useMemo(
    () =>
      getMappedPlaylistItems({
        items,
        temporaryItems,
        isConnected,
        isCurrentPlaylist: true,
        currentPlaylistItemId: currentItemId,
        renderActionItem: ({ duration = 0 }) => (
          <PlaylistActionItem completed={false} isForPlans={false} duration={duration} />
        ),
      }),
    [items, temporaryItems, isConnected, currentItemId],
  )
  const shown = useGradualRows(rows)
  const data = useMemo(() => [{ data: shown }], [shown])

  const { listRef, onDrag } = useFollowPlayingRow(
    isPlaying ? shown.findIndex(({ isSelected }) => isSelected) : -1,
  )

  function onScrollBegin() {
    handleHideTooltip()
    onDrag()
  }

  return (
    <View ref={screenRef} style={styles.screen} testID="playlist-detail">
      <PlaylistDetailControls {...controls} {...{ playlist, isPlaying, onPlayPress }} />
      <List
        testID="playlist-items-list"
        listRef={listRef}
        data={data}
        drawDistance={SHORT_DRAW_DISTANCE}
        hasSections={false}
        onItemPressed={onItemPress}
        onVerifiedIconPress={handleShowTooltip}
        onScrollBeginDrag={onScrollBegin}
        contentContainerStyle={{ paddingBottom }}
      />
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
