/** "inactive" is iOS's state under an overlay of the system, and on the way in or out. */
export type AppStatus = 'active' | 'inactive' | 'background'

export interface AppState {
  current: () => AppStatus
  /** Returns the unsubscribe function. */
  subscribe: (listener: (status: AppStatus) => void) => () => void
}
