import { Linking } from 'react-native'

import { config } from '@/config'

import { isIOS } from '../os/os'
import type { StoreReview } from './types'

function getStoreUrl() {
  const { appleAppId, googlePackageName } = config
  return isIOS
    ? appleAppId && `itms-apps://apps.apple.com/app/id${appleAppId}?action=write-review`
    : googlePackageName && `market://details?id=${googlePackageName}`
}

const tryToOpen = (url: string) =>
  Linking.openURL(url).then(
    () => true,
    () => false,
  )

export const storeReview: StoreReview = {
  async open() {
    const storeUrl = getStoreUrl()
    return (storeUrl !== '' && (await tryToOpen(storeUrl))) || tryToOpen(config.storePageUrl)
  },
}
