import type { PlayerTrack } from '@/core/records/player'
import { checkHls } from '@/core/utils/mediaUtils'
import { toLocalPath } from '@/platform/audio/localUrl'

type TrackSource = Omit<PlayerTrack, 'type' | 'artwork' | 'elapsedTime'> & {
  artwork?: string | null
  elapsedTime?: number
}

/** The last step in building any track. */
export const buildTrack = (source: TrackSource): PlayerTrack => ({
  ...source,
  type: !toLocalPath(source.url) && checkHls(source.url) ? 'hls' : 'default',
  // The lock screen refuses a track whose artwork is no URL.
  artwork: source.artwork?.match(/^https?:\/\/\S+$/i)?.[0] ?? '',
  elapsedTime: source.elapsedTime ?? 0,
})
