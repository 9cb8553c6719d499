import type { ReactNode } from 'react'
import { KeyboardAvoidingView, ScrollView, type StyleProp, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

interface Props {
  contentStyle?: StyleProp<ViewStyle>
  children: ReactNode
  testID?: string
}

/** A scrolling page under the standard header that keeps its fields above the keyboard. */
export function FormPage({ contentStyle, children, testID }: Props) {
  const styles = useStyles()
  const insets = useSafeAreaInsets()

  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={layout.HEADER_HEIGHT + insets.top}
      style={styles.screen}
      testID={testID}
    >
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.content,
          { paddingBottom: insets.bottom + vs(12) },
          contentStyle,
        ]}
        testID="scrollView"
      >
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    gap: vs(24),
    paddingTop: vs(16),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
}))
