import { useState } from 'react'

import { BottomMenu } from '@/components/overlays/BottomMenu'
import type { IconName } from '@/components/Icon'
import { IconButton } from '@/components/controls/IconButton'
import { menuItem } from '@/components/overlays/menuItem'
import { type TextKey, translateText } from '@/i18n/translate'
import { useToggleValueWithDelay } from '@/store/shared/hooks/useToggleValueWithDelay'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'

import { AddToPlanPlaylistMenu } from './AddToPlanPlaylistMenu'

export interface ActionsMenuHandlers {
  onSharePress: () => void
  onAddToPlaylist: () => void
  onAddToPlan: () => void
  /** False until the chapter's recording is known, since playlists and plans contain recordings. */
  canAddTo: boolean
  onDownloadPress: () => void
  bibleCanBeDownloaded: boolean
  /** The reader owns this state, because its verse tooltip opens the same sheet. */
  isAddToMenuVisible: boolean
  setIsAddToMenuVisible: (isVisible: boolean) => void
}

/** The panel's "more" button, with the menu and the sheet behind it. */
export function ActionsMenu({
  onSharePress,
  onAddToPlaylist,
  onAddToPlan,
  canAddTo,
  onDownloadPress,
  bibleCanBeDownloaded,
  isAddToMenuVisible,
  setIsAddToMenuVisible,
  hasAudio,
  color,
}: ActionsMenuHandlers & { hasAudio: boolean; color: string }) {
  const [isOpen, setIsOpen] = useState(false)
  // The open menu keeps its rows: one that came late would move the others under the finger.
  const [offers, setOffers] = useState({ hasAudio, bibleCanBeDownloaded })
  const closeThen = useToggleValueWithDelay(setIsOpen)
  const addTo = useUnregisteredUserCallback(() => setIsAddToMenuVisible(true))
  const download = useUnregisteredUserCallback(onDownloadPress)

  const item = (text: TextKey, icon: IconName, act: () => void) =>
    menuItem(text, icon, () => closeThen(act))
  const actions = [item('shareChapter', 'share', onSharePress)]
  if (offers.hasAudio) {
    actions.push({ ...item('addToPlaylistOrPlan', 'add', addTo), isDisabled: !canAddTo })
  }
  if (offers.bibleCanBeDownloaded) actions.push(item('download', 'file-download', download))

  return (
    <>
      <IconButton
        name="more-horiz"
        aria-label={translateText('more')}
        color={color}
        onPress={() => {
          setOffers({ hasAudio, bibleCanBeDownloaded })
          setIsOpen(true)
        }}
      />
      <BottomMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        actions={actions}
        testID="mini-player-bottom-menu"
      />
      <AddToPlanPlaylistMenu
        visible={isAddToMenuVisible}
        onClose={() => setIsAddToMenuVisible(false)}
        onAddToPlaylist={onAddToPlaylist}
        onAddToPlan={onAddToPlan}
      />
    </>
  )
}
