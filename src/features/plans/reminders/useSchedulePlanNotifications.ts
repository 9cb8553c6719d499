/*
 * Turns the plans and reminders in the store into a list of daily notifications, and hands the
 * whole list to the platform whenever its content changes.
 */
import { createSelector } from '@reduxjs/toolkit'
import { useEffect } from 'react'

import { NotificationIdentifiers, NotificationTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import { inTurn } from '@/core/utils/inTurn'
import { isEqual } from '@/core/utils/isEqual'
import { log } from '@/core/utils/log'
import { notifications } from '@/platform/notifications/notifications'
import type { DailyNotification } from '@/platform/notifications/types'
import type { RootState } from '@/store/rootState'
import { useAppSelector } from '@/store/shared/storeHooks'
import { darkTheme } from '@/theme/palettes'

const getReminderNotifications = createSelector(
  ({ plans }: RootState) => plans.USER.plans,
  ({ plans }: RootState) => plans.reminders,
  (plans, reminders) =>
    plans.flatMap(({ id, name, user, startDate }): DailyNotification[] => {
      // The fallback to NaN gives an invalid date, which the next line drops. A null passed
      // straight to Date would become the valid first day of 1970.
      const date = new Date(reminders[id] ?? NaN)
      if (!startDate || Number.isNaN(date.getTime())) return []
      const params = { planId: id, user, planName: name, planUserName: user?.name }
      return [
        {
          id: NotificationIdentifiers.PLAN_REMINDERS_INDIVIDUAL + id,
          message: name,
          date,
          data: { type: NotificationTypes.LOCAL, route: Routes.PLAN_DETAILS, params },
          color: darkTheme.brandDark,
        },
      ]
    }),
)

/** In order: an earlier update could otherwise restore what a later one has cancelled. */
const reschedule = (wanted: DailyNotification[]) =>
  inTurn('reminders', () => notifications.scheduleDaily(wanted)).catch((error: unknown) =>
    log('Reminders not scheduled', error),
  )

/** Schedules a notification for each reminder. Mounted once, by the root. */
export function useSchedulePlanNotifications() {
  // The selector builds a new array whenever the plans change, even if only their progress did.
  // With isEqual the old array is kept while its content is the same, so the effect does not
  // schedule again.
  const wanted = useAppSelector(getReminderNotifications, isEqual)
  // The void matters: React takes what an effect returns as its cleanup, which must not be a
  // promise.
  useEffect(() => void reschedule(wanted), [wanted])
}
