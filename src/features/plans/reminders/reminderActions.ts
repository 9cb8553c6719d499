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
  /** Shows a dialog when notifications are not allowed. */
  renderError?: boolean
}

/** Sets a reminder and switches notifications on in the settings, if the system allows them. */
export const startPlanReminder =
  ({ planId, time, renderError }: ReminderRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (await askForPermission(await permissions.checkNotifications())) {
      dispatch(updateNotificationSettings({ allowNotifications: true, receivePlanReminders: true }))
      dispatch(setPlanReminder({ planId, time }))
    } else if (renderError) {
      alertPushDisabled()
    }
  }
