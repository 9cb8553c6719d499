import { addDays } from 'date-fns/addDays'

import { nextOccurrence } from './nextOccurrence'

export interface DailyTrigger {
  repeats: 'daily' | 'weekly' | 'never'
  /** When it fires first. */
  date: Date
}

/**
 * At most `limit` triggers that together fire every day from `first` on. Those that repeat have no
 * start date: the system fires them at their next match. So a series that skips today repeats by the
 * weekday, and a weekday whose next match comes too early gets single dates, for as long as they last.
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
