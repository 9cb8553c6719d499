import type { ReactNode } from 'react'
import { View } from 'react-native'

import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import { MAX_COLUMN_WIDTH } from '@/theme/scale'
import { useTheme } from '@/theme/ThemeProvider'

/** The app's root view: the whole screen of a phone, a centred column in a wide browser window. */
export function AppColumn({ children }: { children: ReactNode }) {
  const styles = useStyles()
  const { isLightMode } = useTheme()
  // In a browser, `start` and `end` follow the nearest ancestor that sets a direction.
  const direction = isWeb && { dir: isRTL() ? 'rtl' : 'ltr' }

  return (
    <View style={[styles.window, isLightMode && styles.lightWindow]} {...direction}>
      <View style={styles.column}>{children}</View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  window: { flex: 1, alignItems: 'center', backgroundColor: '#001C1F' },
  lightWindow: { backgroundColor: '#DCE8EB' },
  column: {
    flex: 1,
    width: '100%',
    maxWidth: isWeb ? MAX_COLUMN_WIDTH : undefined,
    overflow: 'hidden',
    backgroundColor: colors.page,
  },
}))
