import { impactAsync, ImpactFeedbackStyle } from 'expo-haptics'
import { Vibration } from 'react-native'

import { isIOS } from '../os/os'
import { DEFAULT_VIBRATION_MS, type Vibrate } from './types'

export const vibrate: Vibrate = ({
  iosMethod = 'impactHeavy',
  duration = DEFAULT_VIBRATION_MS,
} = {}) => {
  if (!isIOS) return Vibration.vibrate(duration)
  const style = iosMethod === 'impactLight' ? ImpactFeedbackStyle.Light : ImpactFeedbackStyle.Heavy
  impactAsync(style).catch(() => Vibration.vibrate())
}
