import { View } from 'react-native'

import { getPaddingBottomWithMiniPlayer } from '@/theme/getPaddingBottomWithMiniPlayer'

import { useHasMiniPlayer } from './miniPlayerHooks'

/**
 * Ends a long page, so that the mini player covers none of it. As a component of its own it spares
 * the page a re-render whenever the player starts or stops.
 */
export const MiniPlayerSpace = ({ extra }: { extra: number }) => (
  <View style={getPaddingBottomWithMiniPlayer(useHasMiniPlayer(), extra)} />
)
