import { addDays } from 'date-fns/addDays'

import { nextOccurrence } from './nextOccurrence'

export interface DailyTrigger {
  repeats: 'daily' | 'weekly' | 'never'
  /** When it fires first. */
  date: Date
}

/**
 * At most `limit` triggers that together fire every day from `first` on. A repeating trigger cannot
 * have a start date: it fires at its next match. If a daily one would fire too early, each weekday
 * gets a weekly one; the weekdays that would still fire too early get single dates.
 */
export function getDailyTriggers(first: Date, now: Date, limit: number): DailyTrigger[] {
  const start = nextOccurrence(first, now)
  if (addDays(start, -1) <= now) return [{ repeats: 'daily', date: start }]

  const triggers: DailyTrigger[] = []
  for (let day = 0; triggers.length < limit; day++) {
    const date = addDays(start, day)
    const canRepeat = addDays(start, (day % 7) - 7) <= now
    if (!canRepeat) triggers.push({ repeats: 'never', date })
    else if (day < 7) triggers.push({ repeats: 'weekly', date })
  }
  return triggers
}
