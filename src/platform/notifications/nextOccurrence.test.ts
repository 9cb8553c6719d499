import { nextOccurrence } from './nextOccurrence'

it.each([
  ['waits for a first day that lies ahead', '2026-03-01T09:00', '2026-03-10T10:00'],
  ['is today while the time is still to come', '2026-03-20T09:59', '2026-03-20T10:00'],
  ['is tomorrow from that very moment on', '2026-03-31T10:00', '2026-04-01T10:00'],
])('%s', (_, now, expected) => {
  expect(nextOccurrence(new Date('2026-03-10T10:00'), new Date(now))).toEqual(new Date(expected))
})
