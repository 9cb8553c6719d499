import { useEffect, useReducer, useRef, type ReactNode } from 'react'
import { View, type StyleProp, type ViewStyle } from 'react-native'
import Swipeable from 'react-native-gesture-handler/ReanimatedSwipeable'
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated'

import type { SwipeActionTypes } from '@/core/appTypes'
import { translateText, type TextKey } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import type { ColorName } from '@/theme/palettes'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import type { IconName } from '../Icon'
import { IconButton } from '../controls/IconButton'
import { RowSwipe } from './RowSwipe'
import { useOpenRow } from './useOpenRow'

const BUTTON_WIDTH = 88
/** Lets the user see the spinner stop before the buttons slide away. */
const CLOSE_DELAY = 425
/** The default spring has a long, invisible tail, during which the row cannot be pressed. */
const SPRING = { mass: 1, energyThreshold: 1e-4 }

interface Appearance {
  icon: IconName
  label: TextKey
  fill: ColorName
  color: ColorName
}

const plain = { fill: 'panel', color: 'secondaryText' } as const

const swipeActions: Record<SwipeActionTypes, Appearance> = {
  DELETE: { icon: 'delete', label: 'delete', fill: 'brand', color: 'text' },
  STOP: { icon: 'stop', label: 'stopPlan', ...plain },
  // The dictionaries have no word for it; "Following" names the toggle that does the same.
  UNFOLLOW: { icon: 'playlist-remove', label: 'following', ...plain },
}

export interface SwipeButton {
  type: SwipeActionTypes
  onPress: () => void
}

interface Props {
  /** At the row's end and start: both change sides in a right-to-left layout. */
  rightActions?: SwipeButton[]
  leftActions?: SwipeButton[]
  isStopping?: boolean
  /** Names the record shown, so that a recycled row does not open for another one. */
  rowKey?: string | number
  children: ReactNode
}

export function SwipeableRow(props: Props) {
  const { rightActions = [], leftActions = [], isStopping = false, rowKey, children } = props
  const styles = useStyles()
  const colors = useColors()
  const start = leftActions.length * s(BUTTON_WIDTH)
  const end = rightActions.length * s(BUTTON_WIDTH)
  const [left, right] = isRTL() ? [end, start] : [start, end]
  const { ref, isOpen, close, onDragStart, onClosed } = useOpenRow([rowKey, start, end].join())
  const offset = useRef<SharedValue<number>>(null)
  const isBusy = (type: SwipeActionTypes) => type === 'STOP' && isStopping
  const closeWhenDone = useCloseWhenDone(isStopping, close)

  const buttons = [...leftActions, ...rightActions]
  const actions = buttons.map(({ type }) => ({
    name: type,
    label: translateText(swipeActions[type].label),
  }))
  const onAction = (name: string) =>
    buttons.find(({ type }) => type === name && !isBusy(type))?.onPress()

  function renderButton({ type, onPress }: SwipeButton) {
    const { icon, label, fill, color } = swipeActions[type]
    return (
      <IconButton
        key={type}
        name={icon}
        size={s(35)}
        color={colors[color]}
        aria-label={translateText(label)}
        isLoading={isBusy(type)}
        onPress={() => {
          onPress()
          closeWhenDone()
        }}
        style={[styles.button, { backgroundColor: colors[fill] }]}
        testID={`swipe-action-${type.toLowerCase()}`}
      />
    )
  }

  // The swipeable's slots only tell it how far to open. Buttons in them would show through the
  // transparent row, and the right slot would take the presses meant for the left one.
  return (
    <View style={styles.container}>
      <Swipeable
        ref={ref}
        enabled={buttons.length > 0}
        animationOptions={SPRING}
        overshootLeft={false}
        overshootRight={false}
        renderLeftActions={() => <View style={{ width: left }} />}
        renderRightActions={(_progress, translation) => {
          offset.current = translation
          return <View style={{ width: right }} />
        }}
        onSwipeableOpenStartDrag={onDragStart}
        onSwipeableCloseStartDrag={onDragStart}
        onSwipeableClose={onClosed}
        containerStyle={styles.swipeable}
        childrenContainerStyle={styles.content}
      >
        <RowSwipe value={{ isOpen, actions, onAction }}>{children}</RowSwipe>
        {/* While the buttons show, a tap on the row only closes them. */}
        {isOpen && <View style={styles.cover} />}
      </Swipeable>
      {isOpen && offset.current && (
        <>
          <Sliding offset={offset.current} style={[styles.buttons, { start: -start }]}>
            {leftActions.map(renderButton)}
          </Sliding>
          <Sliding offset={offset.current} style={[styles.buttons, { end: -end }]}>
            {rightActions.map(renderButton)}
          </Sliding>
        </>
      )}
    </View>
  )
}

interface SlidingProps {
  offset: SharedValue<number>
  style: StyleProp<ViewStyle>
  children: ReactNode
}

function Sliding({ offset, style, children }: SlidingProps) {
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))
  return <Animated.View style={[style, slide]}>{children}</Animated.View>
}

/** Returns a function for a pressed button: it closes the row once the button's work is done. */
function useCloseWhenDone(isBusy: boolean, close: () => void) {
  const [presses, countPress] = useReducer((count: number) => count + 1, 0)
  const wasBusy = useRef(false)

  useEffect(() => {
    const delay = wasBusy.current ? CLOSE_DELAY : 0
    wasBusy.current = isBusy
    if (isBusy || presses === 0) return
    const timer = setTimeout(close, delay)
    return () => clearTimeout(timer)
  }, [isBusy, presses, close])
  return countPress
}

const useStyles = makeStyles(() => ({
  container: { flexGrow: 1, overflow: 'hidden' },
  // The swipeable asks `I18nManager` for the direction, which in a browser is always left to right.
  swipeable: { flexGrow: 1, ...(isWeb && { writingDirection: 'ltr' }) },
  content: { flexGrow: 1, ...(isWeb && { writingDirection: isRTL() ? 'rtl' : 'ltr' }) },
  cover: { position: 'absolute', inset: 0 },
  buttons: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row' },
  button: { width: s(BUTTON_WIDTH), height: '100%', borderRadius: 0 },
}))
