import { CollapsedMiniPlayer } from '../controls/bar/CollapsedMiniPlayer'
import { useIsMiniPlayerVisible } from '../useIsMiniPlayerVisible'
import { MiniPlayerStateManager } from './MiniPlayerStateManager'

/** The player's share of the main stack: its effects, and its bar over the screens that want one. */
export function MiniPlayerHost() {
  const isVisible = useIsMiniPlayerVisible()
  return (
    <>
      <MiniPlayerStateManager />
      {isVisible && <CollapsedMiniPlayer />}
    </>
  )
}
