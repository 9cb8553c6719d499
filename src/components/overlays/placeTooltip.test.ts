import { placeTooltip } from './placeTooltip'

it.each([
  [180, 80],
  [5, 10],
  [255, 155],
  [340, 150],
])('puts a tooltip 200 wide, centred on %i of 360, at %i', (centre, left) => {
  expect(placeTooltip(centre, 200, 360)).toBe(left)
})
