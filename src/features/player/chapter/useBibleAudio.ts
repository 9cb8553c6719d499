import { useCallback } from 'react'

import { DirectionTypes } from '@/core/appTypes'
import { useGetDetailBible } from '@/features/bible/bibleHooks'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getIsBibleMode, getReaderChapterId } from '../playerSelectors'
import { moveChapter } from './bibleAudioActions'
import { useBibleAudioHooks } from './useBibleAudioHooks'

/** The audio of the reader's chapter. It has no effects, and no playing makes its user redraw. */
export function useBibleAudio() {
  const dispatch = useAppDispatch()
  const { bibleId, bookId, chapterId, bible, book } = useGetDetailBible()
  const { isLoading, hasFailed, retry, audioChapter, hasDramaAudio, hasNonDramaAudio } =
    useBibleAudioHooks(bibleId ? { bibleId, bookId, chapter: chapterId } : undefined)
  const isBibleMode = useAppSelector(getIsBibleMode)
  const isInPlayer = useAppSelector(
    (state) => Boolean(bibleId) && state.player.currentTrack.id === getReaderChapterId(state),
  )
  const isAudioExpected = isLoading && Boolean((book ?? bible)?.hasAudio)

  return {
    isBibleMode,
    bible,
    book,
    chapterId,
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
