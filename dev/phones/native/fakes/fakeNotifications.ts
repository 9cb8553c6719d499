import type { Bridge } from '../bridge'

interface Scheduled {
  content: { title?: string; body?: string; data?: object }
  trigger: unknown
}

const toResponse = (request: Scheduled) => ({ notification: { request } })

/** expo-notifications, with the permission granted. */
export function fakeNotifications(bridge: Bridge) {
  const scheduled = bridge.keep('notifications', new Map<string, Scheduled>())
  const launchTaps = bridge.keep('launchTaps', [] as Scheduled[])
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
    getLastNotificationResponse: () => launchTaps.map(toResponse)[0] ?? null,
    clearLastNotificationResponse: () => launchTaps.splice(0),
  })

  // iOS reports the tap that launches the app as an event too, once the app's script has run.
  const [launchTap] = launchTaps
  if (launchTap && bridge.os === 'ios') {
    bridge.later(() => responses.emit('onDidReceiveNotificationResponse', toResponse(launchTap)))
  }

  return {
    /** Those to be shown at once are among them. */
    scheduled: () => [...scheduled.values()],
    tap: (request: Scheduled) =>
      bridge.call(() => responses.emit('onDidReceiveNotificationResponse', toResponse(request))),
    /** The next launch is the one that a tap on this notification causes. */
    tapAtNextLaunch: (request: Scheduled) => launchTaps.push(request),
  }
}
