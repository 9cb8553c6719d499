import { BackHandler } from 'react-native'

import type { BrowserHistory } from './types'

export const browserHistory: BrowserHistory = {
  // The navigators listen to a phone's back button themselves.
  follow: () => () => undefined,

  interceptBack(onBack) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onBack()
      return true
    })
    return () => subscription.remove()
  },
}
