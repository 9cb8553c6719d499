/*
 * Shows the seek slider with the elapsed and total time below it, and the failure message between
 * them if there is no sound. The position normally comes from the player. During a drag a local
 * value takes its place, and the player is told to seek only on release.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { Slider } from '@/components/controls/Slider'
import { Text } from '@/components/Text'
import { secondsToTime } from '@/core/utils/timeUtils'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { playerSeekTo } from '../../playerActions'
import { usePlaybackState, useProgress } from '../../usePlayback'
import { PlaybackFailure } from '../PlaybackFailure'

interface Props {
  isAudioMissing: boolean
  textColor: string
  trackColor: string
}

/** The only part of the panel that re-renders as the position moves. */
export function Bar({ isAudioMissing, textColor, trackColor }: Props) {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const { position, duration } = useProgress()
  const title = useAppSelector(({ player }) => player.currentTrack.title ?? '')
  const hasFailed = usePlaybackState() === 'failed' || isAudioMissing
  // Undefined means that nobody is dragging. Second 0 is a valid target, so `??` is used below:
  // `||` would jump back to the played position at the start of the track.
  const [dragged, setDragged] = useState<number>()

  const shown = dragged ?? position
  const color = { color: textColor }

  // Clearing the dragged value hands the slider back to the player's position, so the seek is
  // dispatched first.
  function seek(seconds: number) {
    dispatch(playerSeekTo(seconds))
    setDragged(undefined)
  }

  return (
    <View style={styles.bar}>
      <Slider
        value={shown}
        max={duration}
        onChange={setDragged}
        onRelease={seek}
        aria-label={title}
        valueText={secondsToTime(shown)}
        trackColor={trackColor}
        testID="seek-bar"
      />
      <View style={styles.times}>
        <Text variant="caption" style={color} testID="elapsed-time">
          {secondsToTime(shown)}
        </Text>
        {hasFailed && <PlaybackFailure color={textColor} />}
        {duration > 0 && (
          <Text variant="caption" style={color} testID="total-time">
            {secondsToTime(duration)}
          </Text>
        )}
      </View>
    </View>
  )
}

/**
 * The negative margin pulls the times up over the slider's lower edge. Ignoring touches there
 * leaves that edge draggable.
 */
const useStyles = makeStyles(() => ({
  bar: { paddingHorizontal: s(18) },
  times: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: s(8),
    marginTop: -6,
    paddingHorizontal: 8,
    pointerEvents: 'none',
  },
}))
