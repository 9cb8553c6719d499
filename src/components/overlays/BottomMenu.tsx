import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { BottomSheet, type BottomSheetProps } from './BottomSheet'
import { Icon, type IconName } from '../Icon'
import { Text } from '../Text'
import { Touchable } from '../controls/Touchable'

export interface MenuItem {
  /** Must be unique in the menu, because it is also the row's key. */
  title: string
  icon?: IconName
  onPress: () => void
  isDisabled?: boolean
}

interface Props extends Omit<BottomSheetProps, 'children' | 'aria-label'> {
  /** "More..." unless given. */
  'aria-label'?: string
  actions: MenuItem[]
}

/** The app's action sheet. It stays open when an action is pressed: the action closes it. */
export function BottomMenu({ actions, ...sheet }: Props) {
  const styles = useStyles()
  const colors = useColors()
  return (
    <BottomSheet aria-label={translateText('more')} {...sheet}>
      {actions.map(({ title, icon, onPress, isDisabled }) => (
        <Touchable
          key={title}
          aria-label={title}
          disabled={isDisabled}
          // The second press of a double tap finds the menu closing, and must not open it again.
          onPress={() => sheet.visible && onPress()}
          style={styles.action}
        >
          {icon && (
            <Icon
              name={icon}
              style={styles.icon}
              color={isDisabled ? colors.faintText : colors.secondaryText}
            />
          )}
          <Text color={isDisabled ? 'secondaryText' : 'bodyText'} style={styles.title}>
            {title}
          </Text>
        </Touchable>
      ))}
    </BottomSheet>
  )
}

const useStyles = makeStyles(() => ({
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(18),
    minHeight: vs(56),
    paddingHorizontal: s(24),
    paddingVertical: vs(8),
  },
  icon: { width: layout.iconColumn },
  title: { flex: 1 },
}))
