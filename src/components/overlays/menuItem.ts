import { translateText, type TextKey } from '@/i18n/translate'

import type { MenuItem } from './BottomMenu'
import type { IconName } from '../Icon'

export const menuItem = (text: TextKey, icon: IconName, onPress: () => unknown): MenuItem => ({
  title: translateText(text),
  icon,
  onPress,
})
