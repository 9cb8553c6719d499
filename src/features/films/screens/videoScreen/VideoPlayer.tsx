import { useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import type { FilmClip } from '@/core/records/film'
import { appendApiKeyAndVersion } from '@/core/utils/mediaUtils'
import { FilmView } from '@/platform/filmView/FilmView'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { darkTheme } from '@/theme/palettes'

import { CentreRow } from './CentreRow'
import { ControlLayer } from './ControlLayer'
import { FilmFailure } from './FilmFailure'
import { getFilmUrl } from './getFilmUrl'
import { SeekBar } from './SeekBar'
import { useFilmPlayback } from './useFilmPlayback'
import { useVideoAnalytics } from './useVideoAnalytics'

interface Props {
  film: FilmClip
  isFromLink: boolean
  /** The screen is sliding away, and must be silent already. */
  isLeaving: boolean
  /** Absent when there is no such clip. */
  onPreviousPress?: () => void
  onNextPress?: () => void
  onOptionsPress: () => void
  onClose: () => void
}

/** Plays a clip under the app's own controls. Being paused carries over to the next clip. */
export function VideoPlayer({
  film,
  isFromLink,
  isLeaving,
  onOptionsPress,
  onClose,
  ...steps
}: Props) {
  const url = getFilmUrl(film)
  const [isPaused, setIsPaused] = useState(false)
  const { view, status, progress, onStatus, setProgress, seek } = useFilmPlayback(url)
  const isStopped = isPaused || status === 'ended'
  useVideoAnalytics(film, !isPaused && !isLeaving && status !== 'failed')

  function togglePaused() {
    if (status === 'ended') seek(0)
    setIsPaused(!isStopped)
  }

  /** The browser may have paused the film before it failed. */
  function retryAndPlay() {
    setIsPaused(false)
    retryFailed()
  }

  return (
    <View
      style={styles.player}
      onAccessibilityEscape={onClose}
      onMagicTap={togglePaused}
      testID="video-player"
    >
      {status !== 'failed' && (
        <FilmView
          key={url}
          ref={view}
          url={appendApiKeyAndVersion(url, { isFromLink })}
          type={url.includes('mp4') ? 'mp4' : 'm3u8'}
          isPaused={isStopped || isLeaving}
          onStatus={onStatus}
          onProgress={setProgress}
          onInterrupted={() => setIsPaused(true)}
        />
      )}
      <ControlLayer
        title={film.title}
        hideAfter={status === 'buffering' ? 5000 : 20_000}
        isPinned={isStopped || status === 'failed'}
        onOptionsPress={onOptionsPress}
        onClose={onClose}
        footer={status !== 'failed' && <SeekBar {...progress} label={film.title} onSeek={seek} />}
      >
        {status === 'failed' && <FilmFailure onPress={retryAndPlay} />}
        {(status === 'ready' || status === 'ended') && (
          <CentreRow
            {...steps}
            isPaused={isStopped}
            onPlayPausePress={togglePaused}
            onSkip={(seconds) => seek(progress.position + seconds)}
          />
        )}
      </ControlLayer>
      {status === 'buffering' && (
        <ActivityIndicator size="large" color={darkTheme.brand} style={styles.spinner} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  player: { flex: 1, backgroundColor: '#000000' },
  spinner: { position: 'absolute', inset: 0, pointerEvents: 'none' },
})
