import { useCompletePlans } from '@/features/plans/completion/useCompletePlans'
import { MiniPlayerHost } from '@/features/player/host/MiniPlayerHost'

/** The player, and the completion of plans that follows its events. Mounted once. */
export function PlayerHost() {
  useCompletePlans()
  return <MiniPlayerHost />
}
