import { useRef } from 'react'
import {
  type GestureResponderEvent,
  type KeyDownEvent,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native'

import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import { useColors } from '@/theme/ThemeProvider'

const THUMB = 16
const TOUCH_HEIGHT = 36
/** A key or a screen reader's swipe moves the thumb by about this share of the range. */
const NUDGE = 0.05

interface SliderProps {
  value: number
  min?: number
  max: number
  /** Keeps `min` at the left in a right-to-left layout too. */
  isLeftToRight?: boolean
  /** Called on every step of a drag. */
  onChange: (value: number) => void
  /** Called at the end of a drag, a tap or a key press. */
  onRelease?: (value: number) => void
  'aria-label': string
  /** The value as a screen reader says it. */
  valueText?: string
  /** The colour of the filled part of the track. */
  trackColor?: string
  style?: StyleProp<ViewStyle>
  testID?: string
}

/** Runs from the start of the layout to its end. */
export function Slider({
  value,
  min = 0,
  max,
  isLeftToRight = false,
  onChange,
  onRelease,
  'aria-label': label,
  valueText,
  trackColor,
  style,
  testID,
}: SliderProps) {
  const styles = useStyles()
  const colors = useColors()
  const box = useRef({ left: 0, width: 0 })
  const dragged = useRef(value)
  const startsAtRight = isRTL() && !isLeftToRight
  const range = max - min
  const share = range > 0 ? Math.min(Math.max((value - min) / range, 0), 1) : 0

  /** Values are whole steps from `min`. */
  const toAllowed = (wanted: number) => Math.min(Math.max(min + Math.round(wanted - min), min), max)

  function drag({ nativeEvent: { pageX } }: GestureResponderEvent) {
    const fromLeft = (pageX - box.current.left - THUMB / 2) / (box.current.width - THUMB)
    dragged.current = toAllowed(min + (startsAtRight ? 1 - fromLeft : fromLeft) * range)
    onChange(dragged.current)
  }

  function grab(event: GestureResponderEvent) {
    box.current.left = event.nativeEvent.pageX - event.nativeEvent.locationX
    drag(event)
    // Keeps a native scroll view from taking the drag over.
    return true
  }

  function nudge(direction: number) {
    const next = toAllowed(value + direction * Math.max(1, range * NUDGE))
    onChange(next)
    onRelease?.(next)
  }

  function onKeyDown(event: KeyDownEvent) {
    const right = startsAtRight ? -1 : 1
    const direction = { ArrowUp: 1, ArrowDown: -1, ArrowRight: right, ArrowLeft: -right }[
      event.nativeEvent.key
    ]
    if (!direction) return
    event.preventDefault()
    nudge(direction)
  }

  const release = () => onRelease?.(dragged.current)

  return (
    <View
      accessible
      role="slider"
      aria-label={label}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={value}
      aria-valuetext={valueText}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        nudge(nativeEvent.actionName === 'increment' ? 1 : -1)
      }
      {...(isWeb && { tabIndex: 0, onKeyDown })}
      onLayout={({ nativeEvent }) => (box.current.width = nativeEvent.layout.width)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={drag}
      onResponderRelease={release}
      onResponderTerminate={release}
      style={[styles.area, style]}
      testID={testID}
    >
      <View
        style={[
          styles.track,
          isRTL() && isLeftToRight && styles.mirrored,
          { backgroundColor: trackColor ?? colors.outline },
        ]}
      >
        <View style={[styles.fill, { width: `${share * 100}%` }]}>
          <View style={styles.thumb} />
        </View>
      </View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  area: {
    height: TOUCH_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: THUMB / 2,
    ...(isWeb && { cursor: 'pointer', touchAction: 'none', userSelect: 'none' }),
  },
  track: { height: 4, borderRadius: 2, pointerEvents: 'none' },
  mirrored: { transform: [{ scaleX: -1 }] },
  fill: { height: 4, borderRadius: 2, backgroundColor: colors.brand },
  thumb: {
    position: 'absolute',
    top: 2 - THUMB / 2,
    end: -THUMB / 2,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: colors.brand,
  },
}))
