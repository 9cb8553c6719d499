import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { Switch } from './Switch'
import { Text } from '../Text'
import { Touchable } from './Touchable'

interface Props {
  label: string
  value: boolean
  onValueChange: (value: boolean) => void
  disabled?: boolean
  testID?: string
}

/** A label with a switch at its end. The whole row is the control. */
export function SwitchRow({ label, value, onValueChange, disabled, testID }: Props) {
  const styles = useStyles()
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      style={styles.row}
      testID={testID}
    >
      <Text color={disabled ? 'secondaryText' : 'bodyText'} style={styles.label}>
        {label}
      </Text>
      <Switch value={value} disabled={disabled} />
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: vs(52),
    paddingVertical: vs(8),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  label: { flex: 1 },
}))
