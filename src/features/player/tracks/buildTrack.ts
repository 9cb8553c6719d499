import type { PlayerTrack } from '@/core/records/player'
import { checkHls } from '@/core/utils/mediaUtils'
import { toLocalPath } from '@/platform/audio/localUrl'

type TrackSource = Omit<PlayerTrack, 'type' | 'artwork' | 'elapsedTime'> & {
  artwork?: string | null
}

/** The last step in building any track. */
export const buildTrack = (source: TrackSource): PlayerTrack => ({
  ...source,
  type: !toLocalPath(source.url) && checkHls(source.url) ? 'hls' : 'default',
  artwork: source.artwork ?? '',
  elapsedTime: 0,
})
