import { addDays } from 'date-fns/addDays'
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'

import { getDailyTriggers } from './getDailyTriggers'
import { nextOccurrence } from './nextOccurrence'

const now = new Date('2026-03-20T09:00')
const STEPS = { daily: 1, weekly: 7, never: Infinity }

/** The days from now on which the system shows a notification, of the next `count`. */
function simulate(first: Date, limit: number, count: number) {
  const fired = getDailyTriggers(first, now, limit).flatMap(({ repeats, date }) => {
    // Of a repeating trigger, the system only knows the time and the weekday.
    let next = repeats === 'never' ? date : nextOccurrence(addDays(date, -70), now)
    while (repeats === 'weekly' && next.getDay() !== date.getDay()) next = addDays(next, 1)
    const days: number[] = []
    for (let day = differenceInCalendarDays(next, now); day < count; day += STEPS[repeats]) {
      days.push(day)
    }
    return days
  })
  return fired.sort((a, b) => a - b)
}

const range = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => from + i)

it.each([
  ['later today', '2026-03-20T10:00', 0, 1000],
  ['from tomorrow, since today was read early', '2026-03-21T10:00', 1, 400],
  ['since long ago, at a time that has passed today', '2026-01-01T08:00', 1, 1000],
  ['from the day after tomorrow', '2026-03-22T08:00', 2, 200],
  ['from next month', '2026-04-20T10:00', 31, 31 + 64],
])('reminds every day, once and not too early: %s', (_, first, from, to) => {
  expect(simulate(new Date(first), 64, to)).toEqual(range(from, to))
})

it('goes on for six days a week when many reminders leave little room', () => {
  expect(simulate(new Date('2026-03-21T10:00'), 7, 1000)).toHaveLength(858)
})
