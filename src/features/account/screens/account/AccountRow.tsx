import type { ReactNode } from 'react'

import { Icon } from '@/components/Icon'
import { Switch } from '@/components/controls/Switch'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { textAlignAt } from '@/theme/typography'

interface Props {
  title: string
  onPress: () => unknown
  logo?: ReactNode
  /** Rendered before the arrow. */
  detail?: string
  /** Makes the whole row a switch. */
  isOn?: boolean
  noArrow?: boolean
  isGreyed?: boolean
  disabled?: boolean
  testID?: string
}

export function AccountRow({ title, logo, detail, isOn, noArrow, isGreyed, ...props }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const isSwitch = isOn !== undefined
  const isDim = isGreyed || props.disabled

  return (
    <Touchable
      {...props}
      role={isSwitch ? 'switch' : 'button'}
      aria-label={detail ? `${title}, ${detail}` : title}
      aria-checked={isOn}
      rippleColor={colors.tint}
      style={[styles.row, isDim && styles.dim]}
    >
      {logo}
      <Text color="bodyText" style={styles.title}>
        {title}
      </Text>
      {!!detail && (
        <Text variant="bodyTextTwo" color="secondaryText" numberOfLines={2} style={styles.detail}>
          {detail}
        </Text>
      )}
      {isSwitch && <Switch value={isOn} />}
      {!isSwitch && !noArrow && (
        <Icon name="chevron-right" color={colors.secondaryText} style={styles.arrow} />
      )}
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ms(12),
    minHeight: vs(54),
    paddingVertical: vs(8),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  dim: { opacity: 0.5 },
  title: { flexGrow: 1, flexShrink: 1 },
  detail: { maxWidth: '45%', textAlign: textAlignAt('end') },
  // The glyph has padding at both sides.
  arrow: { marginHorizontal: -ms(6) },
}))
