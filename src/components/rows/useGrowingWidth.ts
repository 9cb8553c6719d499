import { useEffect, useState } from 'react'
import { Animated } from 'react-native'

/** An animated width in per cent that follows `share` (0 to 1), and begins at `from`. */
export function useGrowingWidth(share: number, duration: number, from = share) {
  const [shown] = useState(() => new Animated.Value(from))

  useEffect(() => {
    const growth = Animated.timing(shown, { toValue: share, duration, useNativeDriver: false })
    growth.start()
    return () => growth.stop()
  }, [shown, share, duration])

  return shown.interpolate({
    inputRange: [0, 1],
    outputRange: ['0%', '100%'],
    extrapolate: 'clamp',
  })
}
