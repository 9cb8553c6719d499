import { useCallback } from 'react'

import { DirectionTypes } from '@/core/appTypes'
import { useGetDetailBible } from '@/features/bible/bibleHooks'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getIsBibleMode, getReaderFullChapterId } from '../playerSelectors'
import { moveChapter } from './bibleAudioActions'
import { useBibleAudioHooks } from './useBibleAudioHooks'

/**
 * The audio of the reader's chapter. It has no effects, and playback does not re-render its caller.
 */
export function useBibleAudio() {
  const dispatch = useAppDispatch()
  const { bibleId, bookId, chapter, bible, book } = useGetDetailBible()
  const { isLoading, hasFailed, retry, audioChapter, hasDramaAudio, hasNonDramaAudio } =
    useBibleAudioHooks(bibleId ? { bibleId, bookId, chapter } : undefined)
  const isBibleMode = useAppSelector(getIsBibleMode)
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
    hasDramaAudio,
    hasNonDramaAudio,
    isAudioLoading: isLoading,
    hasFailed: hasFailed && !audioChapter,
    retry,
    onPreviousPress: useCallback(() => dispatch(moveChapter(DirectionTypes.PREVIOUS)), [dispatch]),
    onNextPress: useCallback(() => dispatch(moveChapter(DirectionTypes.NEXT)), [dispatch]),
  }
}
