import { action } from '@/core/actions'
import { show } from '@/core/dialog'
import type { AppThunk } from '@/core/thunkUtils'
import { translateText } from '@/i18n/translate'
import { permissions } from '@/platform/permissions/permissions'
import type { PermissionStatus } from '@/platform/permissions/types'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppSettings } from '@/store/shared/settingsSlice'

/** Lets the system's permission prompt close first. */
const ALERT_DELAY = 1000

type NotificationSettings = Partial<
  Pick<AppSettings, 'allowNotifications' | 'receivePlanReminders'>
>

function alertPushDisabled() {
  const supportingText = translateText('notificationPermissionMessage')
  setTimeout(() => show({ title: translateText('error'), supportingText }), ALERT_DELAY)
}

async function askForPermission(status: PermissionStatus) {
  return status === 'denied' ? permissions.requestNotifications() : status === 'granted'
}

/** The settings have two independent switches. Reminders need both. */
const updateNotificationSettings =
  (newSettings: NotificationSettings): AppThunk =>
  (dispatch, getState) => {
    dispatch(updateAppSettingsAction(newSettings))
    const { allowNotifications, receivePlanReminders } = getState().settings
    dispatch(action('TOGGLE_PLAN_REMINDERS', allowNotifications && receivePlanReminders))
  }

/** Changes the notification settings, if the system allows notifications. */
export const managePlanReminders =
  (newSettings: NotificationSettings): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const status = await permissions.checkNotifications()
    if (status === 'unavailable') return
    if (await askForPermission(status)) dispatch(updateNotificationSettings(newSettings))
    else alertPushDisabled()
  }

export const setPlanReminder = (reminder: { planId: string; time: string | null }) =>
  action('PLAN_SET_REMINDER', reminder)

interface ReminderRequest {
  planId: string
  time: string
  /**
   * The user has picked the time. If notifications are not allowed, a dialog says so; if they were
   * switched off, the other plans' reminders return too.
   */
  isPicked?: boolean
}

/** Sets a reminder and switches notifications on in the settings, if the system allows them. */
export const startPlanReminder =
  ({ planId, time, isPicked = false }: ReminderRequest): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (await askForPermission(await permissions.checkNotifications())) {
      const { allowNotifications, receivePlanReminders } = getState().settings
      const wereOff = !allowNotifications || !receivePlanReminders
      const newSettings = { allowNotifications: true, receivePlanReminders: true }
      const update = isPicked && wereOff ? updateNotificationSettings : updateAppSettingsAction
      dispatch(update(newSettings))
      // Its old reminder may still be among those that were set aside.
      dispatch(setPlanReminder({ planId, time: null }))
      dispatch(setPlanReminder({ planId, time }))
    } else if (isPicked) {
      alertPushDisabled()
    }
  }
