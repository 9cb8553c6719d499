import { I18nManager } from 'react-native'

import type { Direction } from './types'

export const isRTL: Direction['isRTL'] = () => I18nManager.isRTL

export const setRTL: Direction['setRTL'] = (rightToLeft) => {
  // Without allowRTL(false), a phone set to Arabic would mirror the app in English too.
  // expo-localization's plugin options would override both at every launch, so app.json sets none.
  I18nManager.allowRTL(rightToLeft)
  I18nManager.forceRTL(rightToLeft)
}
