import { useState } from 'react'
import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { Slider } from '@/components/Slider'
import { Text } from '@/components/Text'
import { secondsToTime } from '@/core/utils/timeUtils'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { playerSeekTo } from '../../playerActions'
import { usePlaybackState, useProgress } from '../../usePlayback'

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
  const { isConnected } = useHasConnection()
  const [dragged, setDragged] = useState<number>()

  const shown = dragged ?? position
  const color = { color: textColor }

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
        {hasFailed && (
          <View role="alert" style={styles.failure}>
            <Icon name="error" size={s(16)} color={textColor} />
            <Text variant="caption" numberOfLines={1} style={[styles.failureText, color]}>
              {translateText(isConnected ? 'tryAgainLater' : 'noNetworkConnection')}
            </Text>
          </View>
        )}
        {duration > 0 && (
          <Text variant="caption" style={color} testID="total-time">
            {secondsToTime(duration)}
          </Text>
        )}
      </View>
    </View>
  )
}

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
  failureText: { flexShrink: 1 },
  failure: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: s(6) },
}))
