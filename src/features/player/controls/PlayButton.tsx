/*
 * Draws play, pause or a spinner from its caller's props and sends presses to the shared
 * `audioPlayer`. It keeps no state of its own: after a press the picture changes when the caller
 * passes a new `isPlaying` or `isLoading`. If `onRetry` is given, it replaces the toggle
 * completely.
 */
import { ActivityIndicator, StyleSheet } from 'react-native'

import { Icon } from '@/components/Icon'
import { Touchable } from '@/components/controls/Touchable'
import { fireButtonTap } from '@/core/analytics'
import { translateText } from '@/i18n/translate'

import { audioPlayer } from '../audioPlayer'
import { usePlaybackState } from '../usePlayback'

const MIN_TOUCH_SIZE = 44

interface Props {
  isPlaying: boolean
  isLoading: boolean
  /** Stands in for "play" while the track's audio could not be loaded. */
  onRetry?: () => void
  size: number
  color: string
  testID: string
}

/** The spinner is pressable too, so that the user can pause a stalled stream. */
export function PlayButton({ isPlaying, isLoading, onRetry, size, color, testID }: Props) {
  // With no track there is nothing to toggle, so the button is disabled, unless a retry could
  // still bring one.
  const hasNoTrack = usePlaybackState() === 'none'
  // The icon gets 8 units of room, but the side is at least 44: size 24 gives 44, size 48 gives
  // 56.
  const side = Math.max(size + 8, MIN_TOUCH_SIZE)

  function toggle() {
    fireButtonTap(isPlaying ? 'playPause' : 'playStart')
    if (isPlaying) audioPlayer.pause()
    else audioPlayer.play()
  }

  return (
    <Touchable
      aria-label={translateText(isPlaying ? 'pause' : 'play')}
      aria-busy={isLoading}
      disabled={hasNoTrack && !onRetry}
      onPress={onRetry ?? toggle}
      style={[styles.button, { width: side, height: side }]}
      testID={testID}
    >
      {isLoading ? (
        <ActivityIndicator aria-hidden color={color} size={size * 0.8} />
      ) : (
        <Icon name={isPlaying ? 'pause' : 'play-arrow'} size={size} color={color} />
      )}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 999 },
})
