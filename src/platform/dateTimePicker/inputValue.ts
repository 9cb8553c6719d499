import type { DateTimeRequest } from './types'

type Mode = DateTimeRequest['mode']

const pad = (value: number, length = 2) => String(value).padStart(length, '0')

/** The local day ("2024-03-09") or time ("07:05"), as a browser's input writes it. */
export function toInputValue(date: Date, mode: Mode) {
  return mode === 'date'
    ? `${pad(date.getFullYear(), 4)}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`
    : `${pad(date.getHours())}:${pad(date.getMinutes())}`
}

/** `base` with its day or its time replaced, as the native pickers return it. */
export function fromInputValue(text: string, mode: Mode, base: Date) {
  const day = mode === 'date' ? text : toInputValue(base, 'date')
  const time = mode === 'time' ? text : toInputValue(base, 'time')
  const date = new Date(`${day}T${time}`)
  return Number.isNaN(date.getTime()) ? undefined : date
}
