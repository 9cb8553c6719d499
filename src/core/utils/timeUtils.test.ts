import {
  dateToSecondsFromNow,
  formatDuration,
  secondsToHourTimeString,
  secondsToTime,
} from './timeUtils'

it.each([
  [0, '0:00', '00:00', ''],
  [NaN, '0:00', '00:00', ''],
  [59.9, '0:59', '00:59', '~1 min'],
  [65, '1:05', '01:05', '1 min'],
  [3599, '59:59', '59:59', '59 min'],
  [3659, '1:00:59', '60:00', '1 hr'],
  [7260, '2:01:00', '60:00', '2 hrs, 1 min'],
])('writes %d seconds', (seconds, position, timer, words) => {
  expect(secondsToTime(seconds)).toBe(position)
  expect(secondsToHourTimeString(seconds)).toBe(timer)
  expect(formatDuration(seconds)).toBe(words)
})

it('counts whole seconds down to a time, never below 0', () => {
  jest.useFakeTimers({ now: 10_000 })
  const times = [11_500, new Date(13_000).toISOString(), 5000, false] as const
  expect(times.map(dateToSecondsFromNow)).toEqual([1, 3, 0, 0])
  jest.useRealTimers()
})
