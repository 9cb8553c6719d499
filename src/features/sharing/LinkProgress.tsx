import { useEffect, useState, useSyncExternalStore } from 'react'
import { ActivityIndicator, View } from 'react-native'

import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { isMakingLink, subscribeToProgress } from './linkInProgress'

/** Most links are made before a spinner would be noticed. */
const DELAY = 300

/**
 * Shows over the screen that its link is being made. Most share buttons are in menus, which have closed
 * by then. Mounted by the root.
 */
export function LinkProgress() {
  return useSyncExternalStore(subscribeToProgress, isMakingLink) && <LateSpinner />
}

function LateSpinner() {
  const styles = useStyles()
  const colors = useColors()
  const [isLate, setIsLate] = useState(false)

  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), DELAY)
    return () => clearTimeout(timer)
  }, [])

  return (
    isLate && (
      <View style={styles.overlay} testID="share-progress">
        <View style={styles.panel}>
          <ActivityIndicator
            color={colors.brand}
            size={s(34)}
            aria-label={translateText('share')}
          />
        </View>
      </View>
    )
  )
}

const useStyles = makeStyles((colors) => ({
  overlay: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  panel: {
    padding: s(16),
    borderRadius: s(12),
    backgroundColor: colors.panel,
    boxShadow: '0 3px 8px #00000040',
  },
}))
