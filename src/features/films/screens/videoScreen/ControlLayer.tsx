import { useEffect, useState, type ReactNode } from 'react'
import { Pressable, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { IconButton } from '@/components/controls/IconButton'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { useScreenReader } from '@/platform/screenReader/useScreenReader'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { ms, s } from '@/theme/scale'

interface Props {
  title?: string
  /** Milliseconds without a touch. */
  hideAfter: number
  /** Keeps the controls from hiding. */
  isPinned: boolean
  onClose: () => void
  onOptionsPress: () => void
  footer: ReactNode
  children: ReactNode
}

/** The controls over the film. A tap beside them hides them, and the next brings them back. */
export function ControlLayer(props: Props) {
  const { title, hideAfter, onClose, onOptionsPress, footer, children } = props
  const styles = useStyles()
  const isPinned = useScreenReader() || props.isPinned
  const [isHidden, setIsHidden] = useState(false)
  const [touches, setTouches] = useState(0)
  if (isPinned && isHidden) setIsHidden(false)

  useEffect(() => {
    if (isPinned || isHidden) return
    const timer = setTimeout(() => setIsHidden(true), hideAfter)
    return () => clearTimeout(timer)
  }, [isPinned, isHidden, hideAfter, touches])

  function noteTouch() {
    setTouches((count) => count + 1)
    return false
  }

  return (
    <View style={styles.fill} onStartShouldSetResponderCapture={noteTouch}>
      <Pressable
        accessible={false}
        onPress={() => setIsHidden(!isHidden)}
        style={[styles.fill, !isHidden && styles.scrim]}
        testID="video-player-surface"
      />
      {!isHidden && (
        <SafeAreaView style={styles.controls}>
          <View style={styles.centre}>{children}</View>
          <View style={styles.top}>
            <IconButton
              name="close"
              aria-label={translateText('close')}
              color={darkTheme.white}
              hitSlop={15}
              onPress={onClose}
              testID="video-player-back"
            />
            <Text role="heading" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <IconButton
              name="dots-horizontal"
              aria-label={translateText('more')}
              color={darkTheme.white}
              onPress={onOptionsPress}
              testID="video-player-menu"
            />
          </View>
          {footer}
        </SafeAreaView>
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  fill: { position: 'absolute', inset: 0 },
  scrim: { backgroundColor: darkTheme.scrim },
  controls: { flex: 1, justifyContent: 'space-between', pointerEvents: 'box-none' },
  centre: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: s(12), padding: s(19) },
  title: {
    ...fonts.bold,
    flex: 1,
    fontSize: ms(20),
    lineHeight: s(28),
    letterSpacing: 0.15,
    textAlign: 'center',
    color: darkTheme.white,
  },
}))
