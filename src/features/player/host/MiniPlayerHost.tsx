import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'

import { CollapsedMiniPlayer } from '../controls/bar/CollapsedMiniPlayer'
import { useIsMiniPlayerVisible } from '../miniPlayerHooks'
import { MiniPlayerStateManager } from './MiniPlayerStateManager'

/**
 * The player's part of the main stack: its effects, and the mini player over the screens that show
 * it.
 */
export function MiniPlayerHost() {
  const isVisible = useIsMiniPlayerVisible()
  return (
    <>
      <MiniPlayerStateManager />
      {isVisible && (
        // Starting a playlist shows it for a moment, until the reader opens over it.
        <AfterFirstFrame>
          <CollapsedMiniPlayer />
        </AfterFirstFrame>
      )}
    </>
  )
}
