import { useEffect, useEffectEvent, useRef, useState } from 'react'
import {
  ActivityIndicator,
  type RefreshControlProps,
  StyleSheet,
  View,
  type ViewInstance,
} from 'react-native'

import { watchPull } from './watchPull'

/** How far the indicator has to be pulled down. It moves at half the finger's speed. */
const THRESHOLD = 56
const SIZE = 36

/** react-native-web wraps a scroll view in its `refreshControl`, but its own one does nothing. */
export function RefreshControl(props: RefreshControlProps) {
  const { refreshing, onRefresh, tintColor, progressBackgroundColor, children } = props
  const frame = useRef<ViewInstance>(null)
  const [pulled, setPulled] = useState(0)

  const release = useEffectEvent((distance: number) => {
    setPulled(0)
    if (distance / 2 >= THRESHOLD && !refreshing) void onRefresh?.()
  })
  useEffect(() => {
    const scroller = (frame.current as unknown as HTMLElement).firstElementChild as HTMLElement
    return watchPull(scroller, {
      onMove: (distance) => setPulled(Math.min(distance / 2, THRESHOLD * 1.5)),
      onRelease: (distance) => release(distance),
    })
  }, [])

  const offset = refreshing ? THRESHOLD : pulled
  const position = { opacity: offset / THRESHOLD, transform: [{ translateY: offset }] }
  return (
    <View ref={frame} style={styles.frame}>
      {children}
      {offset > 0 && (
        <View
          style={[styles.disc, { backgroundColor: progressBackgroundColor }, position]}
          testID="refresh-indicator"
        >
          <ActivityIndicator
            color={tintColor}
            animating={offset >= THRESHOLD}
            hidesWhenStopped={false}
          />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  disc: {
    position: 'absolute',
    top: -SIZE,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    boxShadow: '0 2px 6px #00000040',
    pointerEvents: 'none',
  },
})
