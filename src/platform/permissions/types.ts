/** `denied` may still be requested; `blocked` can be lifted only in the device's settings. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'unavailable'

export interface Permissions {
  checkNotifications(): Promise<PermissionStatus>
  /** Prompts the user, unless they have already decided; true when notifications are allowed. */
  requestNotifications(): Promise<boolean>
}
