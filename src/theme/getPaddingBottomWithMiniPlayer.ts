import { isIOS } from '@/platform/os/os'

import { layout } from './layout'
import { vs } from './scale'

/**
 * The padding at the end of a scrolling screen, so that the mini player covers none of its content.
 */
export function getPaddingBottomWithMiniPlayer(hasMiniPlayer: boolean, extra: number) {
  const { TAB_BAR_HEIGHT, MINI_PLAYER_HEIGHT } = layout
  const forPlayer = isIOS ? TAB_BAR_HEIGHT - MINI_PLAYER_HEIGHT : MINI_PLAYER_HEIGHT / 2
  return { paddingBottom: vs(hasMiniPlayer ? forPlayer + extra : extra) }
}
