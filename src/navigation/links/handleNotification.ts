import { NotificationTypes } from '@/core/appTypes'
import { openTab, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { loadCode } from '@/core/utils/loadCode'
import { links } from '@/platform/links/links'
import { afterEditing } from '@/store/shared/hooks/useLeaveGuard'

/**
 * Opens the target of a tapped notification. A tap that launches the app waits until the tabs
 * mount.
 */
export function handleNotification(data: unknown) {
  loadCode(
    () => import('./readNotification'),
    ({ readNotification }) => {
      const notification = readNotification(data)
      if (notification?.type === NotificationTypes.REMOTE) {
        links.open(notification.additionalData.deeplink)
      } else if (notification) {
        // Readers close, as for a link: the plan's page could not pause what they play.
        const open = () => openTab(Routes.TABS_LIBRARY, Routes.PLAN_DETAILS, notification.params)
        whenAppShows(() => afterEditing(open))
      }
    },
  )
}
