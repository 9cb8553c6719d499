import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { TooltipTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import {
  showNoConnectionDialog,
  useNoConnectionCallback,
} from '@/store/shared/hooks/useNoConnectionCallback'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { getAnnotationTitle } from '../getAnnotationTitle'
import type { ChapterLists } from '../useChapterAnnotations'
import { beginPress } from './beginPress'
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
  lists: ChapterLists,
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
  /** The presses that still wait for the service, each as its button and verses (`getPress`). */
  const [awaited, setAwaited] = useState<string[]>([])
  const getPress = (type: VerseAction) => `${type},${selectionKey}`

  /**
   * Waits for the service's list, which tells whether a press adds, removes or edits. By then the user
   * may have turned the page (`isHere` is false), which cancels only what would open a menu or screen.
   */
  async function decideOn<Kind extends AnnotationKind>(
    type: VerseAction,
    kind: Kind,
    act: (records: AnnotationOf<Kind>[], isHere: boolean) => unknown,
  ) {
    if (!isConnected) return finishWith(() => undefined)
    const { isKnown, whenKnown } = lists[kind]
    const press = getPress(type)
    if (!isKnown) setAwaited((presses) => [...presses, press])
    const endPress = beginPress(type, selection)
    const known = await whenKnown()
    if (!isKnown) setAwaited((presses) => presses.filter((other) => other !== press))
    if (!endPress()) return
    const isHere = shownSelection.current === selectionKey && navigation.isFocused()
    if (!known.ok) {
      return showUnreportedFailure(known.error, getAnnotationTitle(kind, selection))
    }
    act(known.result, isHere)
  }

  const onAccountPress = useUnregisteredUserCallback((type: VerseAction) => {
    switch (type) {
      case TooltipTypes.BOOKMARK:
        return void decideOn(type, 'bookmarks', (list, isHere) =>
          finishWith(() => dispatch(toggleBookmark(selection, list)), isHere),
        )
      case TooltipTypes.HIGHLIGHT:
        return void decideOn(type, 'highlights', (list, isHere) => {
          const highlight = findHighlight(list, verseStart)
          if (highlight) finishWith(() => dispatch(removeHighlight(selection, highlight)), isHere)
          else if (isHere) showHighlightsMenu()
        })
      case TooltipTypes.NOTE:
        return void decideOn(
          type,
          'notes',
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
    isBusy: (type: VerseAction) => awaited.includes(getPress(type)),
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
