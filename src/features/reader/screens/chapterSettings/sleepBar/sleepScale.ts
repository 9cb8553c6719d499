/** The durations on offer, in seconds. Each has an equal share of the bar, its label in the middle. */
export const SLEEP_TIMES = [0, 600, 1200, 1800, 2400, 3000, 3600]

const STEP = 600
const LAST_STEP = SLEEP_TIMES.length - 1

const clamp = (value: number, max: number) => Math.min(Math.max(value, 0), max)

/** The duration whose label is nearest to `x`. */
export const getTimeAt = (x: number, barWidth: number) =>
  clamp(Math.floor((x * SLEEP_TIMES.length) / barWidth), LAST_STEP) * STEP

/** Where an indicator ends that is centred on this time but stays inside the bar. */
export function getIndicatorEnd(seconds: number, barWidth: number, indicatorWidth: number) {
  const centre = ((seconds / STEP + 0.5) * barWidth) / SLEEP_TIMES.length
  return clamp(centre - indicatorWidth / 2, barWidth - indicatorWidth) + indicatorWidth
}
