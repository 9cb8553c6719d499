const HOUR = 3600

export const twoDigits = (value: number) => String(value).padStart(2, '0')

function split(totalSeconds: number) {
  // Players report NaN or Infinity while they do not know a duration yet.
  const whole = Number.isFinite(totalSeconds) ? Math.max(0, Math.floor(totalSeconds)) : 0
  return {
    hours: Math.floor(whole / HOUR),
    minutes: Math.floor((whole % HOUR) / 60),
    seconds: whole % 60,
  }
}

/** "1:05", or "1:01:40" from an hour on. */
export function secondsToTime(totalSeconds: number) {
  const { hours, minutes, seconds } = split(totalSeconds)
  return `${hours > 0 ? `${hours}:${twoDigits(minutes)}` : minutes}:${twoDigits(seconds)}`
}

/** "01:05" on the sleep timer's scale, which ends at "60:00". */
export function secondsToHourTimeString(totalSeconds: number) {
  const { hours, minutes, seconds } = split(totalSeconds)
  return hours > 0 ? '60:00' : `${twoDigits(minutes)}:${twoDigits(seconds)}`
}

/** The whole seconds left until `time`; 0 when it has passed or is not set. */
export function dateToSecondsFromNow(time?: Date | string | number | false | null) {
  if (!time) return 0
  const seconds = Math.trunc((new Date(time).getTime() - Date.now()) / 1000)
  return seconds > 0 ? seconds : 0
}

/** "1 hr, 5 min"; "~1 min" below a minute; empty for 0. */
export function formatDuration(totalSeconds: number) {
  if (totalSeconds > 0 && totalSeconds < 60) return '~1 min'
  const { hours, minutes } = split(totalSeconds)
  const parts: string[] = []
  if (hours > 0) parts.push(hours > 1 ? `${hours} hrs` : '1 hr')
  if (minutes > 0) parts.push(`${minutes} min`)
  return parts.join(', ')
}
