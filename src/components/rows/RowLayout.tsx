import { use, useState, type ReactNode } from 'react'
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import { isDoublePress } from './doublePress'
import { RowSwipe } from './RowSwipe'

/** Keeps rows from flashing their pressed state while the user scrolls. */
const PRESS_DELAY = 60

interface Props {
  'aria-label': string
  onPress?: () => void
  media?: ReactNode
  /** The lines of text. */
  children: ReactNode
  actionItem?: ReactNode
  style?: StyleProp<ViewStyle>
  testID?: string
}

/** The frame of every list row. `ListItem` fills it; so may a screen's own kind of row. */
export function RowLayout(props: Props) {
  const { 'aria-label': label, onPress, media, children, actionItem, style, testID } = props
  const styles = useStyles()
  const [isPressed, setIsPressed] = useState(false)
  const swipe = use(RowSwipe)
  const Area = onPress ? Pressable : View
  const press = onPress && {
    onPress: swipe?.isOpen ? undefined : () => !isDoublePress() && onPress(),
    onPressIn: () => setIsPressed(true),
    onPressOut: () => setIsPressed(false),
    unstable_pressDelay: PRESS_DELAY,
  }

  // The action may be a button, and screen readers cannot reach nested buttons. So it sits beside
  // the row's button, in an area that handles touches but is not focusable itself.
  return (
    <View
      style={[styles.row, isPressed && !swipe?.isOpen && styles.pressed, style]}
      testID={testID}
    >
      <Area
        {...press}
        accessible
        role={onPress && 'button'}
        aria-label={label}
        accessibilityActions={swipe?.actions}
        onAccessibilityAction={({ nativeEvent }) => swipe?.onAction(nativeEvent.actionName)}
        style={[styles.main, !!actionItem && styles.beforeAction]}
      >
        {media}
        <View style={styles.lines}>{children}</View>
      </Area>
      {!!actionItem && (
        <Area {...press} accessible={false} tabIndex={-1} style={styles.action}>
          {actionItem}
        </Area>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  row: { flexGrow: 1, flexDirection: 'row' },
  pressed: { backgroundColor: colors.tint },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(16),
    paddingHorizontal: ms(24),
    paddingVertical: vs(16),
  },
  beforeAction: { paddingEnd: s(8) },
  lines: { flex: 1, gap: vs(4) },
  action: { justifyContent: 'center', paddingEnd: ms(24) },
}))
