import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { TooltipTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { Outcome } from '@/core/thunkUtils'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import {
  showNoConnectionDialog,
  useNoConnectionCallback,
} from '@/store/shared/hooks/useNoConnectionCallback'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import type { ChapterLists } from '../useChapterAnnotations'
import type { VerseAction } from './Tooltip'
import type { Selection } from './useSelectVerses'
import {
  highlightVerses,
  openNote,
  removeHighlight,
  shareVerses,
  toggleBookmark,
} from './verseActions'
import { findHighlight } from './verseSelection'

interface Audio {
  filesetId: string | undefined
  hasStreamingAudio: boolean
}

/** The actions of the tooltip and the player's menu. They need a connection: none is queued. */
export function useVerseActions(
  { currentSelectedVerse: selection, clearSelection, showHighlightsMenu }: Selection,
  { bookmarks, highlights, notes }: ChapterLists,
  { filesetId, hasStreamingAudio }: Audio,
) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { isConnected } = useHasConnection()
  const [isAddToMenuVisible, setIsAddToMenuVisible] = useState(false)

  function finishWith(act: () => unknown, isHere = true) {
    if (isHere) clearSelection()
    if (isConnected) act()
    else showNoConnectionDialog()
  }

  const { bibleId, bookId, chapterStart, verseStart, verseEnd } = selection
  const selectionKey = [bibleId, bookId, chapterStart, verseStart, verseEnd].join()
  const shownSelection = useRef<string>(undefined)
  useEffect(() => {
    shownSelection.current = selectionKey
    return () => (shownSelection.current = undefined)
  }, [selectionKey])
  const lastPresses = useRef<Record<string, object>>({})

  /**
   * Waits for the service's list, which tells whether a press adds, removes or edits. By then the user
   * may have turned the page (`isHere` is false), which cancels only what would open a menu or screen.
   * A second press of the same button on the same verses replaces the first.
   */
  async function decideOn<Entry>(
    type: VerseAction,
    list: { whenLoaded: () => Promise<Outcome<Entry[]>> },
    act: (records: Entry[], isHere: boolean) => unknown,
  ) {
    if (!isConnected) return finishWith(() => undefined)
    const button = `${type},${selectionKey}`
    const press = (lastPresses.current[button] = {})
    const known = await list.whenLoaded()
    if (lastPresses.current[button] !== press) return
    const isHere = shownSelection.current === selectionKey && navigation.isFocused()
    if (!known.ok) return showUnreportedFailure(known.error)
    act(known.result, isHere)
  }

  const onAccountPress = useUnregisteredUserCallback((type: VerseAction) => {
    switch (type) {
      case TooltipTypes.BOOKMARK:
        return void decideOn(type, bookmarks, (list, isHere) =>
          finishWith(() => dispatch(toggleBookmark(selection, list)), isHere),
        )
      case TooltipTypes.HIGHLIGHT:
        return void decideOn(type, highlights, (list, isHere) => {
          const highlight = findHighlight(list, verseStart)
          if (highlight) finishWith(() => dispatch(removeHighlight(highlight)), isHere)
          else if (isHere) showHighlightsMenu()
        })
      case TooltipTypes.NOTE:
        return void decideOn(
          type,
          notes,
          (list, isHere) => isHere && finishWith(() => openNote(selection, list)),
        )
      case TooltipTypes.MORE:
        return setIsAddToMenuVisible(true)
    }
  })

  const onSharePress = () => finishWith(() => shareVerses(selection))

  const addTo = useNoConnectionCallback((route: 'ADD_TO_PLAYLIST' | 'ADD_TO_PLAN') => {
    if (!filesetId) return
    setIsAddToMenuVisible(false)
    const itemToAdd = {
      filesetId,
      bookId: selection.bookId,
      chapterStart: selection.chapterStart,
      chapterEnd: selection.chapterStart,
      verseStart: (hasStreamingAudio && selection.verseStart) || null,
      verseEnd: (hasStreamingAudio && selection.verseEnd) || null,
    }
    navigate(route, { itemToAdd })
    clearSelection()
  })

  return {
    onTooltipPress(type: VerseAction) {
      if (type === TooltipTypes.CLOSE) clearSelection()
      else if (type === TooltipTypes.SHARE) onSharePress()
      else onAccountPress(type)
    },
    onHighlightColorPress(color: string) {
      finishWith(() => dispatch(highlightVerses(selection, color)))
    },
    menu: {
      onSharePress,
      onAddToPlaylist: () => addTo(Routes.ADD_TO_PLAYLIST),
      onAddToPlan: () => addTo(Routes.ADD_TO_PLAN),
      canAddTo: filesetId !== undefined,
      isAddToMenuVisible,
      setIsAddToMenuVisible,
    },
  }
}
