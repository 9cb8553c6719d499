import { AudioSourceTypes } from '@/core/appTypes'
import { useAppSelector } from '@/store/shared/storeHooks'

/** Whether the collapsed bar may show; lists read it to keep their last rows clear of the bar. */
export const useIsMiniPlayerVisible = () =>
  useAppSelector(
    ({ settings, player }) =>
      !settings.showTutorial &&
      settings.canShowMiniPlayer &&
      player.mode !== AudioSourceTypes.UNKNOWN &&
      Boolean(player.currentTrack.title),
  )
