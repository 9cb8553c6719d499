/** `denied` may still be asked for; `blocked` can be lifted only in the device's settings. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'unavailable'

export interface Permissions {
  checkNotifications(): Promise<PermissionStatus>
  /** Asks the user, unless the answer is already known; true when notifications are allowed. */
  requestNotifications(): Promise<boolean>
}
