import { useEffect, useMemo, useRef, useState, type ReactNode } from 'react'
import { Animated, Easing, PanResponder, ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useLatest } from '@/core/utils/useLatest'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { AppModal } from './AppModal'

/** The offset from which the sheet slides in and out; the modal's fade does the rest. */
const TRAVEL = 240
const SLOP = 8
const CLOSING_DISTANCE = 64
const CLOSING_SPEED = 0.6

export interface BottomSheetProps {
  visible: boolean
  'aria-label': string
  /** A tap outside the sheet, a swipe down, or "back". */
  onClose: () => void
  children: ReactNode
  testID?: string
}

function slide(offset: Animated.Value, toValue: number) {
  const easing = Easing.out(Easing.cubic)
  Animated.timing(offset, { toValue, duration: 250, easing, useNativeDriver: !isWeb }).start()
}

/** A card that slides up from the bottom of the app. Content that is too tall scrolls. */
export function BottomSheet({ visible, onClose, children, testID, ...name }: BottomSheetProps) {
  const styles = useStyles()
  const sharedStyles = useSharedStyles()
  const insets = useSafeAreaInsets()
  const [offset] = useState(() => new Animated.Value(TRAVEL))
  const [isDragged, setIsDragged] = useState(false)
  const scrolled = useRef(0)
  // Recreating the responder during a drag would reset the gesture's distance.
  const close = useLatest(onClose)

  useEffect(() => {
    scrolled.current = 0
    // Android unmounts a closed sheet at once, which stops its slide out. So the next one starts here.
    if (visible) offset.setValue(TRAVEL)
    slide(offset, visible ? 0 : TRAVEL)
  }, [offset, visible])

  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponderCapture: (_, { dy }) => dy > SLOP && scrolled.current <= 0,
        onPanResponderGrant: () => setIsDragged(true),
        onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(dy, 0)),
        onPanResponderRelease(_, { dy, vy }) {
          setIsDragged(false)
          if (dy > CLOSING_DISTANCE || vy > CLOSING_SPEED) close.current()
          else slide(offset, 0)
        },
        onPanResponderTerminate() {
          setIsDragged(false)
          slide(offset, 0)
        },
      }),
    [offset, close],
  )

  return (
    <AppModal {...name} visible={visible} onDismiss={onClose} style={styles.modal}>
      <Animated.View
        {...panHandlers}
        testID={testID}
        style={[
          sharedStyles.bottomSheet,
          styles.sheet,
          { marginBottom: insets.bottom + vs(12), transform: [{ translateY: offset }] },
        ]}
      >
        <View style={styles.handle} />
        <ScrollView
          bounces={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => (scrolled.current = nativeEvent.contentOffset.y)}
          contentContainerStyle={styles.content}
        >
          {children}
        </ScrollView>
        {/* The sheet follows the mouse, so releasing it would click the entry where the drag began. */}
        {isDragged && <View style={styles.cover} />}
      </Animated.View>
    </AppModal>
  )
}

const useStyles = makeStyles((colors) => ({
  modal: { justifyContent: 'flex-end' },
  sheet: { maxHeight: '75%', marginHorizontal: s(12), userSelect: 'none' },
  handle: {
    alignSelf: 'center',
    width: s(36),
    height: 4,
    marginVertical: vs(10),
    borderRadius: 2,
    backgroundColor: colors.outline,
  },
  cover: { position: 'absolute', inset: 0 },
  content: { paddingBottom: vs(12) },
}))
