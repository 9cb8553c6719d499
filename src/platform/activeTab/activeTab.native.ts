import type { ShareActiveTab } from './types'

/** A phone runs one copy of the app. */
export const shareActiveTab: ShareActiveTab = (handlers) => {
  void handlers.onActivate(() => false)
  return () => {}
}
