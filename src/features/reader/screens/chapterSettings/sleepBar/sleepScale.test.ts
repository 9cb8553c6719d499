import { getIndicatorEnd, getTimeAt } from './sleepScale'

// On a bar of 350, the labels' centres lie at 25, 75, 125 … 325.

it.each([
  ['left of the bar', -80, 0],
  ['just before halfway between two labels', 99, 600],
  ['exactly halfway', 100, 1200],
  ['right of the bar', 500, 3600],
])('a touch %s', (_, x, seconds) => {
  expect(getTimeAt(x, 350)).toBe(seconds)
})

it.each([
  ['between two labels', 1500, 180],
  ['at the left end', 1, 60],
  ['at the right end', 3600, 350],
])('places an indicator of 60 %s', (_, seconds, end) => {
  expect(getIndicatorEnd(seconds, 350, 60)).toBe(end)
})
