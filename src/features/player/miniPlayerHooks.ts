import { useRoute } from '@react-navigation/native'

import { routesWithMiniPlayer } from '@/core/constants'
import type { RootState } from '@/store/rootState'
import { useAppSelector } from '@/store/shared/storeHooks'

const hasTrack = ({ settings, player }: RootState) =>
  !settings.showTutorial && Boolean(player.currentTrack.title)

/** Whether the collapsed bar shows now. */
export const useIsMiniPlayerVisible = () =>
  useAppSelector((state) => state.settings.canShowMiniPlayer && hasTrack(state))

/**
 * Whether the collapsed bar shows when this screen is in front; lists read it to keep their last
 * rows clear of the bar. It stays the same while another screen opens, which would otherwise
 * re-render every screen that it covers.
 */
export function useHasMiniPlayer() {
  const { name } = useRoute()
  const canShow = routesWithMiniPlayer.some((allowed) => allowed === name)
  return useAppSelector(hasTrack) && canShow
}
