import { Linking } from 'react-native'

import type { OpenInBrowser } from './types'

export const openInBrowser: OpenInBrowser = async (url) => {
  await Linking.openURL(url)
}
