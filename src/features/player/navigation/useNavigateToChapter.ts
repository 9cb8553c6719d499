import { useCallback } from 'react'

import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { type ChapterTarget, moveReaderTo, showReader } from './readerNavigation'

/** Opens a chapter: its verse grid where the user wants that and it has verses, else the reader. */
export function useNavigateToChapter({ checkConnection = false, bypassVerse = false } = {}) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const showsVerseGrid = useAppSelector(({ settings }) => settings.verseSelector) && !bypassVerse

  return useCallback(
    ({ bibleId, bookId, chapter, verseCount }: ChapterTarget & { verseCount?: number }) => {
      if (checkConnection && !isConnected) return showNoConnectionDialog()
      if (!bibleId || !bookId || !chapter) return

      const place = { bibleId, bookId, chapter: Number(chapter) }
      dispatch(moveReaderTo(place))
      if (showsVerseGrid && verseCount) navigate(Routes.VERSE_SELECT, place)
      else showReader(1)
    },
    [checkConnection, isConnected, showsVerseGrid, dispatch],
  )
}
