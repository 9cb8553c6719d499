import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications'

import type { Permissions } from './types'

export const permissions: Permissions = {
  async checkNotifications() {
    const { granted, canAskAgain } = await getPermissionsAsync()
    if (granted) return 'granted'
    return canAskAgain ? 'denied' : 'blocked'
  },

  async requestNotifications() {
    return (await requestPermissionsAsync()).granted
  },
}
