/*
 * Shows one page of a row at a time and turns it by a drag or a press on a dot. The state current
 * holds the chosen page, and shift holds the row's horizontal offset. A drag moves shift directly,
 * without a render, and its end sets current; the effect then slides shift to the resting place. A
 * dot only sets current and leaves the sliding to the same effect.
 */
import { useEffect, useMemo, useState } from 'react'
import { Animated, PanResponder, Pressable, View } from 'react-native'

import { Text } from '@/components/Text'
import { type TextKey, translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme as colors } from '@/theme/palettes'
import { ms, s, vs } from '@/theme/scale'
import { useAppDimensions } from '@/theme/useAppDimensions'

const DRAG_START = 8
const TURN_DISTANCE = 40
/**
 * Compared by identity, not by index. After a short drag on the first page, current is another
 * object with index 0, so the effect still slides the row back.
 */
const UNTURNED = { index: 0 }

interface Props {
  pages: { title: TextKey; subtitle: TextKey }[]
}

/** Drags work with a mouse and in right-to-left layouts too; a paging scroll view does not. */
export function Pager({ pages }: Props) {
  const styles = useStyles()
  const { width } = useAppDimensions()
  // A new object each time, so that the effect also runs when a short drag has to slide back.
  const [current, setCurrent] = useState(UNTURNED)
  const [shift] = useState(() => new Animated.Value(0))
  const forward = isRTL() ? 1 : -1
  // With a width of 400, the page at index 1 rests at -400 in left-to-right layouts and at 400 in
  // right-to-left ones.
  const resting = current.index * width * forward
  const last = pages.length - 1

  useEffect(() => {
    if (current === UNTURNED) return
    Animated.timing(shift, { toValue: resting, duration: 250, useNativeDriver: !isWeb }).start()
  }, [shift, resting, current])

  // Rebuilt when resting changes, because the move handler adds dx to the resting place it has
  // closed over.
  const { panHandlers } = useMemo(() => {
    function turn(dx: number) {
      // Left to right, a dx of -50 gives the sign of 50, so 1 and the next page; a dx of -30 gives
      // 0. The clamp below keeps a drag beyond either end on the same page.
      const step = Math.abs(dx) < TURN_DISTANCE ? 0 : Math.sign(dx * forward)
      setCurrent(({ index }) => ({ index: Math.min(Math.max(index + step, 0), last) }))
    }
    return PanResponder.create({
      // Claims only mainly sideways moves: dx 10 with dy 4 starts a drag, while dx 10 with dy 12
      // is left to vertical scrolling.
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        Math.abs(dx) > Math.max(DRAG_START, Math.abs(dy)),
      onPanResponderMove: (_, { dx }) => shift.setValue(resting + dx),
      onPanResponderRelease: (_, { dx }) => turn(dx),
      // Something else may take over the touch in mid-drag. Without this, the row would stop
      // between two pages.
      onPanResponderTerminate: (_, { dx }) => turn(dx),
    })
  }, [shift, resting, forward, last])

  return (
    <View style={styles.pager} testID="pager" {...panHandlers}>
      <Animated.View
        style={[styles.pages, { width: width * pages.length, transform: [{ translateX: shift }] }]}
      >
        {pages.map(({ title, subtitle }, index) => (
          <View key={title} style={styles.page} aria-hidden={index !== current.index}>
            <Text variant="headingFour" role="heading" style={[styles.text, styles.title]}>
              {translateText(title)}
            </Text>
            <Text style={styles.text}>{translateText(subtitle)}</Text>
          </View>
        ))}
      </Animated.View>
      <View style={styles.dots}>
        {pages.map(({ title }, index) => (
          <Pressable
            key={title}
            role="radio"
            aria-label={translateText(title)}
            aria-checked={index === current.index}
            onPress={() => setCurrent({ index })}
            style={styles.dotArea}
          >
            <View style={[styles.dot, index === current.index && styles.currentDot]} />
          </Pressable>
        ))}
      </View>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  // Extends over the picture above the texts, because users swipe there too.
  pager: {
    flexGrow: 1,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    ...(isWeb && { touchAction: 'pan-y' }),
  },
  pages: { flexDirection: 'row' },
  page: { flex: 1, gap: vs(8), paddingHorizontal: layout.SCREEN_MARGIN },
  text: { color: colors.text, textAlign: 'center', userSelect: 'none' },
  // A little smaller than the heading, so that the first title fits one line on every phone.
  title: { fontSize: s(30), lineHeight: s(38) },
  dots: { flexDirection: 'row', justifyContent: 'center', marginBottom: vs(8) },
  dotArea: { paddingHorizontal: ms(8), paddingVertical: ms(14) },
  dot: {
    width: ms(8),
    height: ms(8),
    borderRadius: 8,
    backgroundColor: colors.text,
    opacity: 0.6,
  },
  currentDot: { opacity: 1 },
}))
