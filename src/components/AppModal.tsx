import type { ReactNode } from 'react'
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

interface Props {
  visible: boolean
  /** A tap outside the content, the back button, or Escape. */
  onDismiss: () => void
  /** Style of the full-screen container, used to position the content. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Renders its children over the dimmed app, inside the app's column. */
export function AppModal({ visible, onDismiss, style, children }: Props) {
  const { width } = useAppDimensions()
  useBackPress(visible, onDismiss)

  return (
    <StackingModal
      visible={visible}
      onRequestClose={onDismiss}
      animationType="fade"
      supportedOrientations={['portrait', 'landscape']}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      <Pressable
        aria-hidden
        {...unfocusable}
        testID="modal-backdrop"
        onPress={onDismiss}
        style={styles.backdrop}
      />
      <KeyboardAvoidingView behavior="padding" style={[styles.column, { width }, style]}>
        {children}
      </KeyboardAvoidingView>
    </StackingModal>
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
