import { CollapsedMiniPlayer } from './bar/CollapsedMiniPlayer'
import { MiniPlayerStateManager } from './MiniPlayerStateManager'
import { useIsMiniPlayerVisible } from './useIsMiniPlayerVisible'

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
