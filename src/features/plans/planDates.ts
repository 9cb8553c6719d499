import { addDays } from 'date-fns/addDays'
import { min } from 'date-fns/min'
import { startOfToday } from 'date-fns/startOfToday'

import type { Plan } from '@/core/records/plan'
import { formatDate, parseStoredDate } from '@/i18n/dates'

/** The local calendar day, as the service takes it. */
export const toCalendarDay = (date: Date) => formatDate(date, 'yyyy-MM-dd')

/** Local midnight of a plan's day; null before the plan has a start date. */
export function getDayDate(startDate: Plan['startDate'], index: number) {
  const start = parseStoredDate(startDate ?? '')
  return start && addDays(start, index)
}

export const DEFAULT_REMINDER = 'T10:00:00'

/**
 * The date of the day at `index`, with the time of day of `time`, which may be an earlier reminder.
 * It has no time zone, so the reminder follows the device's clock.
 */
export function getReminderTime(startDate: Plan['startDate'], time: Date | string, index: number) {
  const day = getDayDate(startDate, index) ?? new Date()
  // As text, because a Date cannot hold 2:30 on the day when the clocks skip that time.
  const [timeOfDay] = (typeof time === 'string' && /T\d\d:\d\d:\d\d$/.exec(time)) || []
  return toCalendarDay(day) + (timeOfDay ?? formatDate(new Date(time), 'THH:mm:00'))
}

/** The day on which the plan was created, or today. */
export function getEarliestStart(plan: Plan | undefined) {
  const today = startOfToday()
  // The service's clock may be a day ahead of the device's.
  return min([parseStoredDate(plan?.createdAt ?? '') ?? today, today])
}
