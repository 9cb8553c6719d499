import * as Expo from 'expo-notifications'

import { getDailyTriggers, type DailyTrigger } from './getDailyTriggers'
import type { LocalNotification, Notifications } from './types'

const channelId = 'default-channel-id'
const channels = { [channelId]: 'Default channel', 'sound-channel-id': 'Sound channel' }
/** iOS keeps no more. */
const MAX_SCHEDULED = 64

const toContent = ({ title, message, data, color }: LocalNotification) => ({
  title,
  body: message,
  data,
  color,
})

function toExpo({ repeats, date }: DailyTrigger): Expo.SchedulableNotificationTriggerInput {
  const { DAILY, WEEKLY, DATE } = Expo.SchedulableTriggerInputTypes
  const time = { channelId, hour: date.getHours(), minute: date.getMinutes() }
  if (repeats === 'daily') return { type: DAILY, ...time }
  if (repeats === 'weekly') return { type: WEEKLY, ...time, weekday: date.getDay() + 1 }
  return { type: DATE, channelId, date }
}

export const notifications: Notifications = {
  configure(onTap) {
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

  async scheduleDaily(notifications) {
    await Expo.cancelAllScheduledNotificationsAsync()
    const share = Math.floor(MAX_SCHEDULED / notifications.length)
    for (const { id, date, ...notification } of notifications) {
      const content = toContent(notification)
      for (const [index, trigger] of getDailyTriggers(date, new Date(), share).entries()) {
        const identifier = `${id}-${index}`
        await Expo.scheduleNotificationAsync({ identifier, content, trigger: toExpo(trigger) })
      }
    }
  },
}
