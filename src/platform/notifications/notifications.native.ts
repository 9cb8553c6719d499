import * as Expo from 'expo-notifications'

import { nextOccurrence } from './nextOccurrence'
import type { LocalNotification, Notifications } from './types'

const channelId = 'default-channel-id'
const channels = { [channelId]: 'Default channel', 'sound-channel-id': 'Sound channel' }
const DAY_MS = 86_400_000
// iOS keeps at most 64 scheduled notifications.
const DAYS_SCHEDULED_AHEAD = 7

const toContent = ({ title, message, data, color }: LocalNotification) => ({
  title,
  body: message,
  data,
  color,
})

export const notifications: Notifications = {
  configure(onTap) {
    Expo.setNotificationHandler({
      handleNotification: () =>
        Promise.resolve({
          shouldShowBanner: true,
          shouldShowList: true,
          shouldPlaySound: true,
          shouldSetBadge: false,
        }),
    })
    for (const [id, name] of Object.entries(channels)) {
      Expo.setNotificationChannelAsync(id, {
        name,
        importance: Expo.AndroidImportance.HIGH,
      }).catch(() => {
        // Notifications then use the system's fallback channel.
      })
    }

    const handleResponse = ({ notification }: Expo.NotificationResponse) => {
      // Otherwise the same tap would be found again after a JS reload.
      Expo.clearLastNotificationResponse()
      onTap(notification.request.content.data)
    }
    const launchResponse = Expo.getLastNotificationResponse()
    if (launchResponse) handleResponse(launchResponse)
    Expo.addNotificationResponseReceivedListener(handleResponse)
  },

  async show(notification) {
    await Expo.scheduleNotificationAsync({
      content: toContent(notification),
      trigger: { channelId },
    })
  },

  async scheduleDaily({ id, date, ...notification }) {
    const content = toContent(notification)
    const { DAILY, DATE } = Expo.SchedulableTriggerInputTypes
    if (date.getTime() - Date.now() <= DAY_MS) {
      await Expo.scheduleNotificationAsync({
        identifier: id,
        content,
        trigger: { type: DAILY, channelId, hour: date.getHours(), minute: date.getMinutes() },
      })
      return
    }
    // The daily trigger would begin at once, so a later series starts as single notifications.
    for (let day = 0, due = date; day < DAYS_SCHEDULED_AHEAD; day++) {
      await Expo.scheduleNotificationAsync({
        identifier: `${id}-${day}`,
        content,
        trigger: { type: DATE, channelId, date: due },
      })
      due = nextOccurrence(date, due)
    }
  },

  cancelAll: Expo.cancelAllScheduledNotificationsAsync,
}
