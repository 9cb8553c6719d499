/** A whole number from `min` to `max`, both included. */
export const getRandomNumber = (min = 1, max = 100) =>
  Math.floor(Math.random() * (max - min + 1)) + min

/** Whether `value` lies from `min` to `max`, both included. Without `max` there is no range. */
export const between = (min = 0, value = 0, max?: number | null) =>
  typeof max === 'number' && min <= value && value <= max
