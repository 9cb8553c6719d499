import { useEffect, useReducer, useRef, type ReactNode } from 'react'
import { Animated, Pressable, View } from 'react-native'
import { PanGestureHandler } from 'react-native-gesture-handler'

import type { SwipeActionTypes } from '@/core/appTypes'
import { translateText, type TextKey } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { makeStyles } from '@/theme/makeStyles'
import type { ColorName } from '@/theme/palettes'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import type { IconName } from '../Icon'
import { IconButton } from '../controls/IconButton'
import { ignoreDoublePress } from './doublePress'
import { RowSwipe } from './RowSwipe'
import { useRowSwipe } from './useRowSwipe'

const BUTTON_WIDTH = 88
/** Lets the user see the spinner stop before the buttons slide away. */
const CLOSE_DELAY = 425
const SLOP = 10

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

interface SwipeButton {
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
  const resetKey = [rowKey, start, end].join()
  const { offsets, isOpen, close, followFinger, onStateChange } = useRowSwipe(left, right, resetKey)
  const slide = { transform: [{ translateX: offsets.buttons }] }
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
          ignoreDoublePress()
          onPress()
          closeWhenDone()
        }}
        style={[styles.button, { backgroundColor: colors[fill] }]}
        testID={`swipe-action-${type.toLowerCase()}`}
      />
    )
  }

  return (
    <View style={styles.container}>
      <PanGestureHandler
        enabled={buttons.length > 0}
        activeOffsetX={[-SLOP, SLOP]}
        touchAction="pan-y"
        onGestureEvent={followFinger}
        onHandlerStateChange={onStateChange}
      >
        <Animated.View style={[styles.content, { transform: [{ translateX: offsets.row }] }]}>
          <RowSwipe value={{ isOpen, actions, onAction }}>{children}</RowSwipe>
          {/* While the buttons show, a tap on the row only closes them. */}
          {isOpen && (
            <Pressable accessible={false} focusable={false} onPress={close} style={styles.cover} />
          )}
        </Animated.View>
      </PanGestureHandler>
      {isOpen && (
        <>
          <Animated.View style={[styles.buttons, { start: -start }, slide]}>
            {leftActions.map(renderButton)}
          </Animated.View>
          <Animated.View style={[styles.buttons, { end: -end }, slide]}>
            {rightActions.map(renderButton)}
          </Animated.View>
        </>
      )}
    </View>
  )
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
  content: { flexGrow: 1 },
  cover: { position: 'absolute', inset: 0 },
  buttons: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row' },
  button: { width: s(BUTTON_WIDTH), height: '100%', borderRadius: 0 },
}))
