import type { DateTimeRequest } from '@/platform/dateTimePicker/types'

/** A string must be in ISO format. An empty one means no date. */
type DateValue = Date | string | number | null

export interface DateTimeOptions {
  mode?: DateTimeRequest['mode']
  /** Where the picker opens; now unless given. */
  value?: DateValue
  minimumDate?: DateValue
  maximumDate?: DateValue
}

const BARE_DAY = /^\d{4}-\d\d-\d\d$/

function toDate(value: DateValue | undefined) {
  if (value == null) return undefined
  // Without a time a date is parsed as UTC, which west of Greenwich is the day before.
  const date = new Date(
    typeof value === 'string' && BARE_DAY.test(value) ? `${value}T00:00` : value,
  )
  return Number.isNaN(date.getTime()) ? undefined : date
}

export function toDateTimeRequest({ mode = 'date', ...dates }: DateTimeOptions): DateTimeRequest {
  const minimumDate = toDate(dates.minimumDate) ?? new Date(1900, 0, 1)
  const maximumDate = toDate(dates.maximumDate)
  // Confirming without a change returns this date, so it must be within the limits too.
  let initialDate = toDate(dates.value) ?? new Date()
  if (initialDate < minimumDate) initialDate = minimumDate
  if (maximumDate && initialDate > maximumDate) initialDate = maximumDate
  return { mode, initialDate, minimumDate, maximumDate }
}
