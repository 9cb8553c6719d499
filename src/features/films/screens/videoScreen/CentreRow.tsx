import { View } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import { translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s } from '@/theme/scale'

const SKIP_SECONDS = 10

interface Props {
  isPaused: boolean
  onPlayPausePress: () => void
  onSkip: (seconds: number) => void
  /** With neither of the two, their buttons are left out. */
  onPreviousPress?: () => void
  onNextPress?: () => void
}

export function CentreRow(props: Props) {
  const { isPaused, onPlayPausePress, onSkip, onPreviousPress, onNextPress } = props
  const styles = useStyles()
  const { white, disabledIcon } = darkTheme
  const hasPrevNext = Boolean(onPreviousPress ?? onNextPress)

  const step = (label: 'skipPrevious' | 'skipNext', onPress: (() => void) | undefined) => ({
    'aria-label': translateText(label),
    color: onPress ? white : disabledIcon,
    disabled: !onPress,
    onPress,
  })
  const previous = step('skipPrevious', onPreviousPress)
  const next = step('skipNext', onNextPress)
  // The row and its icons are mirrored, but "next" stays on the right.
  const [first, second] = isRTL() ? [next, previous] : [previous, next]

  return (
    <View style={styles.row}>
      <IconButton
        name="replay-10"
        aria-label={translateText('backSeconds')}
        size={s(26)}
        color={white}
        onPress={() => onSkip(-SKIP_SECONDS)}
        testID="video-player-back-10"
      />
      {hasPrevNext && <IconButton name="skip-previous" {...first} testID="video-player-prev" />}
      <IconButton
        name={isPaused ? 'play-arrow' : 'pause'}
        aria-label={translateText(isPaused ? 'play' : 'pause')}
        size={s(40)}
        color={white}
        onPress={onPlayPausePress}
        testID="video-player-play-pause"
      />
      {hasPrevNext && <IconButton name="skip-next" {...second} testID="video-player-next" />}
      <IconButton
        name="forward-10"
        aria-label={translateText('forwardSeconds')}
        size={s(26)}
        color={white}
        onPress={() => onSkip(SKIP_SECONDS)}
        testID="video-player-forward-10"
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: s(19), pointerEvents: 'box-none' },
}))
