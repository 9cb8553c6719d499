import type { Bridge } from '../bridge'

interface Scheduled {
  content: { title?: string; body?: string; data?: object }
  trigger: unknown
}

/** expo-notifications, with the permission granted. */
export function fakeNotifications(bridge: Bridge) {
  const scheduled = bridge.keep('notifications', new Map<string, Scheduled>())
  const permission = async () => ({ granted: true, status: 'granted', canAskAgain: true })

  bridge.addExpoModule('ExpoNotificationPermissionsModule', {
    getPermissionsAsync: permission,
    requestPermissionsAsync: permission,
  })
  bridge.addExpoModule('ExpoNotificationScheduler', {
    async scheduleNotificationAsync(id: string, content: Scheduled['content'], trigger: unknown) {
      scheduled.set(id, { content, trigger })
      return id
    },
    cancelAllScheduledNotificationsAsync: async () => scheduled.clear(),
  })
  const responses = bridge.addExpoModule('ExpoNotificationsEmitter', {
    getLastNotificationResponse: () => null,
  })

  return {
    /** Those to be shown at once are among them. */
    scheduled: () => [...scheduled.values()],
    tap: (request: Scheduled) =>
      bridge.call(() =>
        responses.emit('onDidReceiveNotificationResponse', { notification: { request } }),
      ),
  }
}
