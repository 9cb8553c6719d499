import { useEffect, useRef, type ReactNode } from 'react'
import { Animated, Pressable, View } from 'react-native'

import type { SwipeActionTypes } from '@/core/appTypes'
import { translateText, type TextKey } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import type { ColorName } from '@/theme/palettes'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import type { IconName } from '../Icon'
import { IconButton } from '../IconButton'
import { RowSwipe } from './RowSwipe'
import { useSwipe } from './useSwipe'

const BUTTON_WIDTH = 88
/** Lets the user see the spinner stop before the buttons slide away. */
const CLOSE_DELAY = 425

interface Look {
  icon: IconName
  label: TextKey
  fill: ColorName
  color: ColorName
}

const plain = { fill: 'blackSecondary', color: 'sixtyPercentWhite' } as const

const swipeActions: Record<SwipeActionTypes, Look> = {
  DELETE: { icon: 'delete', label: 'delete', fill: 'brandRed', color: 'white' },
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
  isDeleting?: boolean
  isStopping?: boolean
  /** Names the record shown, so that a recycled row does not open for another one. */
  rowKey?: string | number
  children: ReactNode
}

export function SwipeableRow(props: Props) {
  const { rightActions = [], leftActions = [], isDeleting, isStopping, rowKey, children } = props
  const styles = useStyles()
  const colors = useColors()
  const start = leftActions.length * s(BUTTON_WIDTH)
  const end = rightActions.length * s(BUTTON_WIDTH)
  const reach = isRTL() ? { left: start, right: end } : { left: end, right: start }
  const { isOpen, offset, panHandlers, close } = useSwipe(reach, rowKey)
  const slide = { transform: [{ translateX: offset }] }
  const busy = { DELETE: isDeleting, STOP: isStopping, UNFOLLOW: false }

  useCloseWhenDone(!!(isDeleting || isStopping), close)

  const buttons = [...leftActions, ...rightActions]
  const actions = buttons.map(({ type }) => ({
    name: type,
    label: translateText(swipeActions[type].label),
  }))
  const onAction = (name: string) =>
    buttons.find(({ type }) => type === name && !busy[type])?.onPress()

  function renderButton({ type, onPress }: SwipeButton) {
    const { icon, label, fill, color } = swipeActions[type]
    return (
      <IconButton
        key={type}
        name={icon}
        size={s(35)}
        color={colors[color]}
        accessibilityLabel={translateText(label)}
        isLoading={busy[type]}
        onPress={onPress}
        style={[styles.button, { backgroundColor: colors[fill] }]}
        testID={`swipe-action-${type.toLowerCase()}`}
      />
    )
  }

  return (
    <View style={styles.container} {...panHandlers}>
      <Animated.View style={[styles.content, slide]}>
        <RowSwipe value={{ isOpen, actions, onAction }}>{children}</RowSwipe>
        {/* While the buttons show, a tap on the row closes them instead of opening the record. */}
        {isOpen && <Pressable aria-hidden tabIndex={-1} onPress={close} style={styles.cover} />}
      </Animated.View>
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

function useCloseWhenDone(isBusy: boolean, close: () => void) {
  const wasBusy = useRef(false)

  useEffect(() => {
    const isDone = wasBusy.current && !isBusy
    wasBusy.current = isBusy
    if (!isDone) return
    const timer = setTimeout(close, CLOSE_DELAY)
    return () => clearTimeout(timer)
  }, [isBusy, close])
}

const useStyles = makeStyles(() => ({
  container: {
    flexGrow: 1,
    overflow: 'hidden',
    // Or the browser would take a sideways drag for "back", or for selecting text.
    ...(isWeb && { touchAction: 'pan-y', userSelect: 'none' }),
  },
  content: { flexGrow: 1 },
  cover: { position: 'absolute', inset: 0 },
  buttons: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row' },
  button: { width: s(BUTTON_WIDTH), height: '100%', borderRadius: 0 },
}))
