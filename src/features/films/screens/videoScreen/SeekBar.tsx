import { useState } from 'react'
import { View } from 'react-native'

import { Slider } from '@/components/controls/Slider'
import { Text } from '@/components/Text'
import { secondsToTime } from '@/core/utils/timeUtils'
import { translateText } from '@/i18n/translate'
import type { FilmProgress } from '@/platform/filmView/types'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s } from '@/theme/scale'

interface Props extends FilmProgress {
  label?: string
  onSeek: (position: number) => void
}

export function SeekBar({ position, duration, label, onSeek }: Props) {
  const styles = useStyles()
  const [dragged, setDragged] = useState<number>()
  const shown = dragged ?? position

  function release(seconds: number) {
    onSeek(seconds)
    setDragged(undefined)
  }

  return (
    <View style={styles.bar}>
      <Text variant="caption" style={styles.time} testID="video-player-position">
        {secondsToTime(shown)}
      </Text>
      <Slider
        value={shown}
        max={duration}
        onChange={setDragged}
        onRelease={release}
        aria-label={label || translateText('filmClips')}
        valueText={secondsToTime(shown)}
        trackColor={darkTheme.faintText}
        style={styles.slider}
      />
      <Text variant="caption" style={styles.time}>
        {secondsToTime(duration)}
      </Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(8),
    paddingHorizontal: s(27),
    paddingBottom: s(16),
  },
  slider: { flex: 1 },
  time: { color: darkTheme.white, fontVariant: ['tabular-nums'] },
}))
