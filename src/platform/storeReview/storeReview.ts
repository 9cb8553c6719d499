import { config } from '@/config'

import type { StoreReview } from './types'

export const storeReview: StoreReview = {
  async open() {
    // With "noopener" the browser would not tell whether it has blocked the tab.
    const tab = window.open(config.storePageUrl, '_blank')
    if (tab) tab.opener = null
    return tab !== null
  },
}
