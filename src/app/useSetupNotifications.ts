import { useEffect } from 'react'

import { NotificationTypes } from '@/core/appTypes'
import { notifications } from '@/platform/notifications/notifications'
import { permissions } from '@/platform/permissions/permissions'
import { push } from '@/platform/push/push'

function ignoreFailure() {
  // The app keeps working without push messages.
}

/** Shows pushed messages as notifications, whose taps reach `handleNotification`. */
export function useSetupNotifications() {
  useEffect(() => {
    permissions.requestNotifications().catch(ignoreFailure)
    return push.listen(({ title, body, additionalData }) => {
      const data = { type: NotificationTypes.REMOTE, additionalData }
      notifications.show({ title, message: body, data }).catch(ignoreFailure)
    })
  }, [])
}
