import { useState } from 'react'
import { Pressable, View } from 'react-native'

import { Text } from '@/components/Text'
import { secondsToHourTimeString } from '@/core/utils/timeUtils'
import { translateText } from '@/i18n/translate'
import { isWeb } from '@/platform/os/os'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { ms } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { getIndicatorEnd, SLEEP_TIMES } from './sleepScale'
import { useSleepBar } from './useSleepBar'
import { useSleepDrag } from './useSleepDrag'

const HEIGHT = 40
const PILL_WIDTH = 62

/** A scale of minutes: a tap or a drag starts the sleep timer, whose indicator then runs to 0. */
export function SleepBar() {
  const styles = useStyles()
  const { leftToRightRow } = useSharedStyles()
  const [barWidth, setBarWidth] = useState(0)
  const { secondsLeft, setTimer } = useSleepBar()
  const { barRef, preview, dragHandlers } = useSleepDrag(setTimer)

  const isActive = secondsLeft > 0
  const showsTime = isActive || preview !== undefined
  const sleepTime = preview ?? secondsLeft
  const stripWidth = getIndicatorEnd(sleepTime, barWidth, ms(PILL_WIDTH))

  return (
    <View
      ref={barRef}
      onLayout={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
      {...dragHandlers}
      style={styles.bar}
      testID="panGesture"
    >
      <View style={styles.fill} testID="tapGesture">
        <View style={[styles.fill, leftToRightRow]} testID="bar">
          {SLEEP_TIMES.map((seconds) => (
            <Pressable
              key={seconds}
              role="button"
              aria-label={`${translateText('sleepTimer')} ${seconds / 60}`}
              onPress={() => setTimer(seconds)}
              style={styles.step}
              testID="step"
            >
              {!showsTime && seconds === 0 && (
                <View style={[styles.indicator, styles.dot]} testID="indicator" />
              )}
              <Text
                variant="bodyTextTwo"
                color="bodyText"
                style={[!showsTime && seconds === 0 && styles.time, isActive && styles.unseen]}
              >
                {seconds / 60}
              </Text>
            </Pressable>
          ))}
        </View>
      </View>
      {showsTime && (
        <View style={[styles.overlay, leftToRightRow]}>
          <View
            style={[styles.strip, leftToRightRow, isActive && styles.filled, { width: stripWidth }]}
          >
            <View role="timer" style={[styles.indicator, styles.pill]} testID="indicator">
              <Text variant="bodyTextTwo" style={styles.time}>
                {secondsToHourTimeString(sleepTime)}
              </Text>
            </View>
          </View>
        </View>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => {
  const centred = { alignItems: 'center', justifyContent: 'center' } as const
  const borderRadius = ms(HEIGHT) / 2
  return {
    bar: {
      height: ms(HEIGHT),
      borderRadius,
      backgroundColor: colors.panel,
      ...(isWeb && { touchAction: 'pan-y', userSelect: 'none' }),
    },
    fill: { flex: 1 },
    step: { flex: 1, ...centred },
    unseen: { opacity: 0 },
    overlay: { position: 'absolute', inset: 0, pointerEvents: 'none' },
    strip: { justifyContent: 'flex-end', borderRadius },
    filled: { backgroundColor: colors.brandTint },
    indicator: { borderRadius, backgroundColor: colors.brand },
    dot: { position: 'absolute', width: ms(HEIGHT), height: ms(HEIGHT) },
    pill: { width: ms(PILL_WIDTH), ...centred },
    time: { ...fonts.medium, color: darkTheme.page, fontVariant: ['tabular-nums'] },
  }
})
