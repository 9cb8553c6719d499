import type { ComponentProps } from 'react'
import { StyleSheet } from 'react-native'

import { Snackbar } from '@/components/overlays/Snackbar'
import { layout } from '@/theme/layout'

import { useHasMiniPlayer } from './miniPlayerHooks'

/** The snackbar of a tab's first screen, above the mini player. */
export const TabSnackbar = (props: ComponentProps<typeof Snackbar>) => (
  <Snackbar
    {...props}
    contentContainerStyle={[styles.snackbar, useHasMiniPlayer() && styles.aboveMiniPlayer]}
  />
)

const styles = StyleSheet.create({
  // The tab bar already keeps clear of the screen's edge.
  snackbar: { paddingBottom: 0 },
  aboveMiniPlayer: { bottom: layout.MINI_PLAYER_HEIGHT + 12 },
})
