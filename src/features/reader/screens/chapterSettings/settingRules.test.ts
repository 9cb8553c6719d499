import { canAutoScroll, stepSpeed } from './settingRules'

it.each([
  [0.7, 1, 0.8],
  [1.2, -1, 1.1],
  [2, 1, 2],
  [0.1, -1, 0.1],
] as const)('the speed %d, stepped by %d, is exactly %d', (speed, direction, expected) => {
  expect(stepSpeed(speed, direction)).toBe(expected)
})

it.each([
  [{ hasStreamingAudio: true }, true],
  [{ hasStreamingAudio: true, hasFormattedText: true, hasPlainText: true }, true],
  [{ hasStreamingAudio: true, hasFormattedText: true }, false],
  [{ hasPlainText: true }, false],
])('auto-scroll for a chapter with %j: %s', (chapter, expected) => {
  expect(canAutoScroll(chapter)).toBe(expected)
})
