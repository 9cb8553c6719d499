import type { RootState } from '../rootState'

export const isSameSession = ({ session: a }: RootState, { session: b }: RootState) =>
  a.user.id === b.user.id && a.user.isUnregistered === b.user.isUnregistered

/** A tab keeps what it shows and plays when it loads what another tab has stored. */
export function keepTabState(stored: RootState, own: RootState): RootState {
  const { areTabsShown, canShowMiniPlayer } = own.settings
  return {
    ...stored,
    player: own.player,
    bibles: { ...stored.bibles, detail: own.bibles.detail },
    // Open screens still use the temporary ids.
    queue: { ...stored.queue, createdIds: own.queue.createdIds },
    settings: { ...stored.settings, areTabsShown, canShowMiniPlayer },
  }
}
