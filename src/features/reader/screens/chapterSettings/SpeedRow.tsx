import { View } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { MAX_SPEED, MIN_SPEED } from '@/store/shared/settingsSlice'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { stepSpeed } from './settingRules'
import { useSetting } from './useSetting'

export function SpeedRow() {
  const styles = useStyles()
  const { leftToRightRow } = useSharedStyles()
  const [speed, setSpeed] = useSetting('audioSpeed')

  return (
    <View style={styles.row}>
      <Text color="bodyText" style={styles.label}>
        {translateText('speed')}
      </Text>
      <View style={[styles.stepper, leftToRightRow]}>
        <IconButton
          name="remove"
          aria-label={`${translateText('speed')} −`}
          disabled={speed <= MIN_SPEED}
          onPress={() => setSpeed(stepSpeed(speed, -1))}
        />
        <Text variant="subtitleTwo" aria-live="polite" style={styles.value} testID="audio-speed">
          {`${speed}x`}
        </Text>
        <IconButton
          name="add"
          aria-label={`${translateText('speed')} +`}
          disabled={speed >= MAX_SPEED}
          onPress={() => setSpeed(stepSpeed(speed, 1))}
        />
      </View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: vs(52),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  label: { flex: 1 },
  stepper: { alignItems: 'center', borderRadius: 999, backgroundColor: colors.panel },
  value: { width: ms(52), textAlign: 'center' },
}))
