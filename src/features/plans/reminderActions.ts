/*
 * Applies a change to the notification settings only after the system permission has been checked
 * and, where possible, requested. A refusal leaves the store as it was and ends in a delayed
 * dialog. An accepted change goes to the settings first and then, if it concerns plan reminders,
 * to the stored reminders.
 */
import { action } from '@/core/actions'
import { show } from '@/core/dialog'
import type { AppThunk } from '@/core/thunkUtils'
import { translateText } from '@/i18n/translate'
import { permissions } from '@/platform/permissions/permissions'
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

/** Changes the notification settings, once the system allows notifications. */
export const managePlanReminders =
  (newSettings: NotificationSettings): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const status = await permissions.checkNotifications()
    if (status === 'unavailable') return
    // Only 'denied' leads to a prompt. 'blocked' fails the comparison and gives false without
    // asking.
    const isAllowed =
      status === 'denied' ? await permissions.requestNotifications() : status === 'granted'
    if (!isAllowed) return alertPushDisabled()

    dispatch(updateAppSettingsAction(newSettings))
    // Compared with undefined because false is a real value that sets the reminders aside, while {
    // allowNotifications: true } alone skips this step.
    if (newSettings.receivePlanReminders !== undefined) {
      dispatch(action('TOGGLE_PLAN_REMINDERS', newSettings.receivePlanReminders))
    }
  }
