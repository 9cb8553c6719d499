export interface LocalNotification {
  title?: string
  message: string
  /** Comes back when the notification is tapped. */
  data: Record<string, unknown>
  color?: string
}

export interface DailyNotification extends LocalNotification {
  id: string
  /** The first moment at which it shows; from then on it shows at this time of every day. */
  date: Date
}

export interface Notifications {
  /** Called once at start. `onTap` also gets the data of a notification that launched the app. */
  configure(onTap: (data: unknown) => void): void
  show(notification: LocalNotification): Promise<void>
  /**
   * Replaces all that are scheduled. Must be called again at every launch: a browser forgets them,
   * and on phones some may not repeat for ever.
   */
  scheduleDaily(notifications: DailyNotification[]): Promise<void>
}
