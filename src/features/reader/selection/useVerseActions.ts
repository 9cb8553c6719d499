import { useState } from 'react'

import { TooltipTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import type { ChapterAnnotations } from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import {
  showNoConnectionDialog,
  useNoConnectionCallback,
} from '@/store/shared/hooks/useNoConnectionCallback'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { VerseAction } from './Tooltip'
import type { Selection } from './useSelectVerses'
import {
  highlightVerses,
  openNote,
  removeHighlight,
  shareVerses,
  toggleBookmark,
} from './verseActions'
import { covers } from './verseSelection'

interface Audio {
  filesetId: string | undefined
  hasStreamingAudio: boolean
}

/** What the tooltip and the player's menu do with the selection. Nothing is queued for later. */
export function useVerseActions(
  { currentSelectedVerse: selection, clearSelection, showHighlightsMenu }: Selection,
  { bookmarks, highlights, notes }: ChapterAnnotations,
  { filesetId, hasStreamingAudio }: Audio,
) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const [isAddToMenuVisible, setIsAddToMenuVisible] = useState(false)

  function finishWith(act: () => unknown) {
    clearSelection()
    if (isConnected) act()
    else showNoConnectionDialog()
  }

  const onAccountPress = useUnregisteredUserCallback((type: VerseAction) => {
    if (userId === undefined) return
    switch (type) {
      case TooltipTypes.BOOKMARK:
        return finishWith(() => dispatch(toggleBookmark(userId, selection, bookmarks)))
      case TooltipTypes.HIGHLIGHT: {
        const highlight = highlights.find((range) => covers(range, selection.verseStart))
        if (!highlight) return showHighlightsMenu()
        return finishWith(() => dispatch(removeHighlight(userId, selection, highlight)))
      }
      case TooltipTypes.NOTE:
        return finishWith(() => openNote(selection, notes))
      case TooltipTypes.MORE:
        return setIsAddToMenuVisible(true)
    }
  })

  const onSharePress = () => finishWith(() => shareVerses(selection))

  const addTo = useNoConnectionCallback((route: 'ADD_TO_PLAYLIST' | 'ADD_TO_PLAN') => {
    setIsAddToMenuVisible(false)
    if (!filesetId) return
    const itemToAdd = {
      filesetId,
      bookId: selection.bookId,
      chapterStart: selection.chapterStart,
      chapterEnd: selection.chapterStart,
      verseStart: (hasStreamingAudio && selection.verseStart) || null,
      verseEnd: (hasStreamingAudio && selection.verseEnd) || null,
    }
    navigate(route, { itemToAdd, isAddMode: true })
    clearSelection()
  })

  return {
    onTooltipPress(type: VerseAction) {
      if (type === TooltipTypes.CLOSE) clearSelection()
      else if (type === TooltipTypes.SHARE) onSharePress()
      else onAccountPress(type)
    },
    onHighlightColorPress(color: string) {
      if (userId === undefined) return
      finishWith(() => dispatch(highlightVerses(userId, selection, color)))
    },
    menu: {
      onSharePress,
      onAddToPlaylist: () => addTo(Routes.ADD_TO_PLAYLIST),
      onAddToPlan: () => addTo(Routes.ADD_TO_PLAN),
      isAddToMenuVisible,
      setIsAddToMenuVisible,
    },
  }
}
