import { permissions } from '../permissions/permissions'
import { nextOccurrence } from './nextOccurrence'
import { showBanner } from './showBanner'
import { showSystemNotification } from './showSystemNotification'
import type { DailyNotification, Notifications } from './types'

// Polling the clock survives the computer going to sleep; one long timer would not.
const LONGEST_WAIT_MS = 60_000

const timers = new Map<string, ReturnType<typeof setTimeout>>()
let handleTap: ((data: unknown) => void) | undefined

function waitFor(due: Date, notification: DailyNotification) {
  const check = () => {
    const now = new Date()
    if (now < due) return waitFor(due, notification)
    void notifications.show(notification)
    waitFor(nextOccurrence(notification.date, now), notification)
  }
  timers.set(
    notification.id,
    setTimeout(check, Math.min(due.getTime() - Date.now(), LONGEST_WAIT_MS)),
  )
}

export const notifications: Notifications = {
  configure(onTap) {
    handleTap = onTap
  },

  async show(notification) {
    if ((await permissions.checkNotifications()) !== 'granted') return
    const onTap = () => handleTap?.(notification.data)
    if (document.hidden) showSystemNotification(notification, onTap)
    else showBanner(notification, onTap)
  },

  scheduleDaily(wanted) {
    timers.forEach((timer) => clearTimeout(timer))
    timers.clear()
    for (const notification of wanted) {
      waitFor(nextOccurrence(notification.date, new Date()), notification)
    }
    return Promise.resolve()
  },
}
