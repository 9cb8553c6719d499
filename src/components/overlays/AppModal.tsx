import { NavigationContext } from '@react-navigation/native'
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react'
import {
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native'

import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { unfocusable } from '@/platform/focus/focus'
import { StackingModal } from '@/platform/modal/StackingModal'
import { useAppDimensions } from '@/theme/useAppDimensions'

/** The longest time between the two presses of a double tap. */
const DOUBLE_TAP_TIME = 300

interface Props {
  visible: boolean
  /** Announced by screen readers in browsers. */
  'aria-label': string
  /** A tap outside the content, the back button, or Escape. */
  onDismiss: () => void
  /** Style of the full-screen container, used to position the content. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Closes the modal when a link opens another screen, which the modal would cover. */
function useCloseOnBlur(visible: boolean, close: () => void) {
  // Absent for the modals that belong to the whole app.
  const navigation = use(NavigationContext)
  const onBlur = useEffectEvent(close)

  useEffect(
    () => (visible ? navigation?.addListener('blur', () => onBlur()) : undefined),
    [visible, navigation],
  )
}

/** Renders its children over the dimmed app, inside the app's column. Mounted once it opens. */
export function AppModal(props: Props) {
  const [hasOpened, setHasOpened] = useState(props.visible)
  if (props.visible && !hasOpened) setHasOpened(true)
  return hasOpened && <OpenedModal {...props} />
}

function OpenedModal({ visible, onDismiss, style, children, ...name }: Props) {
  const { width } = useAppDimensions()
  useBackPress(visible, onDismiss)
  useCloseOnBlur(visible, onDismiss)

  return (
    <StackingModal
      {...name}
      visible={visible}
      onRequestClose={onDismiss}
      animationType="fade"
      supportedOrientations={['portrait', 'landscape']}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      <Backdrop onPress={onDismiss} />
      <KeyboardAvoidingView behavior="padding" style={[styles.column, { width }, style]}>
        {children}
      </KeyboardAvoidingView>
    </StackingModal>
  )
}

/** The second press of a double tap lands here, and must not close what the first one opened. */
function Backdrop({ onPress }: { onPress: () => void }) {
  const [isReady, setIsReady] = useState(false)

  useEffect(() => {
    const timer = setTimeout(() => setIsReady(true), DOUBLE_TAP_TIME)
    return () => clearTimeout(timer)
  }, [])

  return (
    <Pressable
      aria-hidden
      {...unfocusable}
      testID="modal-backdrop"
      disabled={!isReady}
      onPress={onPress}
      style={styles.backdrop}
    />
  )
}

const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    inset: 0,
    backgroundColor: '#00000099',
    cursor: 'auto',
  },
  column: { flex: 1, alignSelf: 'center', pointerEvents: 'box-none' },
})
