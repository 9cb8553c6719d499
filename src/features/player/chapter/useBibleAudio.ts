import { useCallback } from 'react'

import { DirectionTypes } from '@/core/appTypes'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getIsBibleMode, getReaderFullChapterId } from '../playerSelectors'
import { moveChapter } from './bibleAudioActions'
import { useChapterAudio } from './useChapterAudio'

/**
 * The audio of the reader's chapter. Any component can read it: it has no effects, and playback
 * does not re-render its caller. With `onlyInBibleMode`, nothing is loaded while a playlist or plan
 * plays.
 */
export function useBibleAudio({ onlyInBibleMode = false } = {}) {
  const dispatch = useAppDispatch()
  const { bibleId, bookId, chapter } = useAppSelector(getReaderLocation)
  const isBibleMode = useAppSelector(getIsBibleMode)
  const isWanted = bibleId && (isBibleMode || !onlyInBibleMode)
  const { bible, book, audioChapter, isLoading, hasFailed, ...offers } = useChapterAudio(
    isWanted ? { bibleId, bookId, chapter } : undefined,
  )
  const isInPlayer = useAppSelector(
    (state) =>
      state.player.queue.length > 0 &&
      state.player.currentTrack.id === getReaderFullChapterId(state),
  )
  const isAudioExpected = isLoading && Boolean((book ?? bible)?.hasAudio)

  return {
    isBibleMode,
    bible,
    book,
    chapter,
    audioChapter,
    filesetType: audioChapter?.kind ?? 'audio',
    hasAudio: Boolean(audioChapter) || isInPlayer || isAudioExpected,
    hasDramaAudio: offers.hasDramaAudio,
    hasNonDramaAudio: offers.hasNonDramaAudio,
    isAudioLoading: isLoading,
    hasFailed: hasFailed && !audioChapter,
    onPreviousPress: useCallback(() => dispatch(moveChapter(DirectionTypes.PREVIOUS)), [dispatch]),
    onNextPress: useCallback(() => dispatch(moveChapter(DirectionTypes.NEXT)), [dispatch]),
  }
}
