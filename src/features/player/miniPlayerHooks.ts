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
 * Whether the collapsed bar shows while this screen is in front. Lists use it to end above the bar.
 * It does not change when another screen opens, which would re-render all screens below.
 */
export function useHasMiniPlayer() {
  const { name } = useRoute()
  const canShow = routesWithMiniPlayer.some((allowed) => allowed === name)
  return useAppSelector(hasTrack) && canShow
}
