import type { Permissions, PermissionStatus } from './types'

const statuses: Record<PermissionState, PermissionStatus> = {
  granted: 'granted',
  prompt: 'denied',
  denied: 'blocked',
}

export const permissions: Permissions = {
  async checkNotifications() {
    try {
      return statuses[(await navigator.permissions.query({ name: 'notifications' })).state]
    } catch {
      return 'unavailable'
    }
  },

  async requestNotifications() {
    const status = await permissions.checkNotifications()
    if (status !== 'denied') return status === 'granted'
    return (
      typeof Notification !== 'undefined' && (await Notification.requestPermission()) === 'granted'
    )
  },
}
