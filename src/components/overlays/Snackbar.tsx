import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { Animated, type StyleProp, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { appState } from '@/platform/appState/appState'
import { isWeb } from '@/platform/os/os'
import { useAnnouncement } from '@/platform/screenReader/useAnnouncement'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import { Button } from '../controls/Button'
import { Text } from '../Text'

const TIME_TO_UNDO = 6000

type Id = string | number

interface SnackbarProps<Pending extends Id | readonly Id[]> {
  visible: boolean
  setIsVisible: (visible: boolean) => void
  labelText: string
  /** What has been hidden but not yet deleted. Without it the bar only informs. */
  extraData?: Pending | null
  /** "Undo" was pressed. */
  onButtonPress?: (pending: Pending) => unknown
  /** The time is up or the screen was left: delete permanently, and clear `extraData`. */
  onTimeoutCall?: (pending: Pending) => unknown
  /** For lifting the bar above the mini player. */
  contentContainerStyle?: StyleProp<ViewStyle>
  testID?: string
}

/** The bar at the bottom of a screen that confirms an action and times a deletion's undo. */
export function Snackbar<Pending extends Id | readonly Id[]>({
  visible,
  setIsVisible,
  labelText,
  extraData,
  onButtonPress,
  onTimeoutCall,
  contentContainerStyle,
  testID = 'snackbar',
}: SnackbarProps<Pending>) {
  const styles = useStyles()
  useAnnouncement(visible ? labelText : undefined)
  const insets = useSafeAreaInsets()
  const isEmptyList = typeof extraData === 'object' && extraData?.length === 0
  const pending = extraData && !isEmptyList ? extraData : undefined

  // Cleared after use, because the bar may unmount before its parent re-renders it.
  const commitPending = useRef<() => unknown>(undefined)
  useEffect(() => {
    commitPending.current = pending && (() => onTimeoutCall?.(pending))
  })
  const commit = useCallback(() => {
    commitPending.current?.()
    commitPending.current = undefined
  }, [])

  // Also runs when the screen unmounts without losing the focus first.
  useFocusEffect(useCallback(() => commit, [commit]))

  const timeOut = useEffectEvent(() => {
    setIsVisible(false)
    commit()
  })
  // Compared by value, so that only another deletion restarts the timer, not every render.
  const pendingKey = String(pending)
  useEffect(() => {
    if (!visible) return
    const timer = setTimeout(() => timeOut(), TIME_TO_UNDO)
    // The system may end the app in the background, where Android also stops the timer.
    const unsubscribe = appState.subscribe((status) => status === 'background' && timeOut())
    return () => {
      clearTimeout(timer)
      unsubscribe()
    }
  }, [visible, pendingKey, labelText])

  const [opacity] = useState(() => new Animated.Value(0))
  useEffect(() => {
    if (!visible) return
    Animated.timing(opacity, { toValue: 1, duration: 150, useNativeDriver: !isWeb }).start()
    return () => opacity.setValue(0)
  }, [visible, opacity])

  function undo(undone: Pending) {
    commitPending.current = undefined
    setIsVisible(false)
    onButtonPress?.(undone)
  }

  return (
    <View
      role="status"
      style={[styles.box, { paddingBottom: insets.bottom }, contentContainerStyle]}
    >
      {visible && (
        <Animated.View testID={testID} style={[styles.bar, { opacity }]}>
          <Text variant="bodyTextTwo" color="page" style={styles.label}>
            {labelText}
          </Text>
          {pending && (
            <Button
              type={ButtonTypes.FLAT_LIGHT}
              text={translateText('undo')}
              onPress={() => undo(pending)}
              style={styles.undo}
              addedTextStyle={styles.undoText}
            />
          )}
        </Animated.View>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  box: {
    position: 'absolute',
    start: s(24),
    end: s(24),
    bottom: vs(12),
    pointerEvents: 'box-none',
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: vs(48),
    borderRadius: 5,
    backgroundColor: colors.text,
    boxShadow: '0 3px 8px #00000040',
  },
  label: { flex: 1, paddingHorizontal: ms(16), paddingVertical: ms(12) },
  undo: { marginVertical: 0 },
  undoText: { color: colors.brand },
}))
