import { twoDigits } from '@/core/utils/timeUtils'

import { getDatePattern, getLocale } from './translate'

const ISO_DAY = /^(\d{4})-(\d{2})-(\d{2})(?:[ T]|$)/
const SLASHED_DAY = /^(\d{1,2})\/(\d{1,2})\/(\d{4})$/

const monthFormats = new Map<string, Intl.DateTimeFormat>()

// The system knows the months of every language, so the app ships no tables of its own.
function monthName(date: Date, month: 'long' | 'short') {
  const key = `${getLocale()} ${month}`
  let format = monthFormats.get(key)
  if (!format) {
    // Persian would otherwise name the month of the solar calendar beside a Gregorian day.
    const tag = `${getLocale().replace('_', '-')}-u-ca-gregory`
    format = new Intl.DateTimeFormat([tag, 'en-US'], { month })
    monthFormats.set(key, format)
  }
  return format.format(date)
}

const fields: Record<string, (date: Date) => string> = {
  yyyy: (date) => String(date.getFullYear()).padStart(4, '0'),
  MMMM: (date) => monthName(date, 'long'),
  MMM: (date) => monthName(date, 'short'),
  MM: (date) => twoDigits(date.getMonth() + 1),
  dd: (date) => twoDigits(date.getDate()),
  d: (date) => String(date.getDate()),
  HH: (date) => twoDigits(date.getHours()),
  mm: (date) => twoDigits(date.getMinutes()),
  ss: (date) => twoDigits(date.getSeconds()),
}
const FIELD = new RegExp(Object.keys(fields).join('|'), 'g')

/**
 * Formats a date in local time with a pattern of yyyy, MMMM, MMM, MM, dd, d, HH, mm and ss, with
 * month names in the interface language. An invalid date gives the empty string.
 */
export function formatDate(value: Date | number, pattern: string) {
  const date = new Date(value)
  if (Number.isNaN(date.getTime())) return ''
  return pattern.replace(FIELD, (field) => fields[field]?.(date) ?? field)
}

/** The time of day in the short form of the interface language, such as "10:00 AM". */
export const formatTime = (date: Date) =>
  new Intl.DateTimeFormat([getLocale().replace('_', '-'), 'en-US'], {
    hour: 'numeric',
    minute: '2-digit',
  }).format(date)

/** A date in the pattern of the interface language's dictionary. */
export const translateDate = (date: Date | number) =>
  formatDate(date, getDatePattern().replace('%Y', 'yyyy').replace('%m', 'MM').replace('%d', 'dd'))

/**
 * Parses a date string that the app or a service stored, whatever the interface language:
 * "MM/dd/yyyy", or "yyyy-MM-dd" with or without a time after it. Null for anything else.
 */
export function parseStoredDate(text: string) {
  const iso = ISO_DAY.exec(text)?.slice(1)
  const [first, second, fourDigits] = SLASHED_DAY.exec(text)?.slice(1) ?? []
  const [year = NaN, month = NaN, day = NaN] = (iso ?? [fourDigits, first, second]).map(Number)

  const date = new Date(year, month - 1, day)
  // Date turns 30 February into a day of March instead of rejecting it.
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null
}
