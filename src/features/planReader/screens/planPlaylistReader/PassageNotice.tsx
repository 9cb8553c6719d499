import { useEffect, useState } from 'react'
import { Animated, View } from 'react-native'

import { Icon, type IconName } from '@/components/Icon'
import { Text } from '@/components/Text'
import { isWeb } from '@/platform/os/os'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

interface Props {
  icon: IconName
  text: string
  color: string
  isPulsing?: boolean
}

/** Stands in for a passage's verses. */
export function PassageNotice({ icon, text, color, isPulsing = false }: Props) {
  const styles = useStyles()
  const [scale] = useState(() => new Animated.Value(1))

  useEffect(() => {
    if (!isPulsing) return
    const to = (toValue: number) =>
      Animated.timing(scale, { toValue, duration: 650, useNativeDriver: !isWeb })
    const pulse = Animated.loop(Animated.sequence([to(1.2), to(1)]))
    pulse.start()
    return () => {
      pulse.stop()
      scale.setValue(1)
    }
  }, [scale, isPulsing])

  return (
    <View style={styles.notice}>
      <Animated.View style={{ transform: [{ scale }] }}>
        <Icon name={icon} size={s(40)} color={color} />
      </Animated.View>
      <Text style={{ color }}>{text}</Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  notice: { alignItems: 'center', gap: vs(8), paddingVertical: vs(24) },
}))
