import { useEffect, useState } from 'react'
import { Animated, View } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

interface Props {
  value: boolean
  disabled?: boolean
}

/** A purely visual switch. The row around it handles the press and has the role "switch". */
export function Switch({ value, disabled = false }: Props) {
  const styles = useStyles()
  const [travel] = useState(() => new Animated.Value(Number(value)))

  useEffect(() => {
    Animated.timing(travel, {
      toValue: Number(value),
      duration: 120,
      useNativeDriver: false,
    }).start()
  }, [value, travel])

  return (
    <View aria-hidden style={[styles.box, disabled && styles.disabled]}>
      <View style={[styles.track, value && styles.trackOn]} />
      <Animated.View style={{ width: Animated.multiply(travel, s(40) - s(22)) }} />
      <View style={[styles.thumb, value && styles.thumbOn]} />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  box: { flexDirection: 'row', alignItems: 'center', width: s(40) },
  disabled: { opacity: 0.5 },
  track: {
    position: 'absolute',
    width: '100%',
    height: s(14),
    borderRadius: s(7),
    backgroundColor: colors.switchTrack,
  },
  trackOn: { backgroundColor: colors.brand },
  thumb: {
    width: s(22),
    height: s(22),
    borderRadius: s(11),
    backgroundColor: colors.switchDisabled,
    boxShadow: '0 1px 3px #00000052',
  },
  thumbOn: { backgroundColor: colors.switchEnabled },
}))
