import { setDetailBible } from '@/features/bible/locationActions'
import { useDebounce } from '@/store/shared/hooks/useDebounce'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { useBibleAudio } from '../chapter/useBibleAudio'
import { useIsPlaying, usePlaybackState } from '../usePlayback'

/** A shorter buffering time would only flash a spinner. */
const LOADING_DELAY = 200

/**
 * Everything that player controls show. For a part of it, use that part's hook to re-render less.
 */
export function useMiniPlayer() {
  const dispatch = useAppDispatch()
  const bibleAudio = useBibleAudio({ onlyInBibleMode: true })
  const isPlaying = useIsPlaying()
  const state = usePlaybackState()
  const { isConnected } = useHasConnection()

  const lacksChapter = state === 'none' && bibleAudio.isBibleMode
  const awaitsTrack = lacksChapter && bibleAudio.hasAudio
  const isWaiting = isConnected && (state === 'buffering' || awaitsTrack)
  const isLoading = useDebounce(isWaiting, LOADING_DELAY) && isWaiting

  function retryAndPlay() {
    retryFailed()
    dispatch(setDetailBible({ shouldPlay: true }))
  }
  const onRetry = lacksChapter && bibleAudio.hasFailed ? retryAndPlay : undefined

  return { bibleAudio, isPlaying, isLoading, onRetry }
}
