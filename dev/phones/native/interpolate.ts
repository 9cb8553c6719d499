export interface Interpolation {
  inputRange?: number[]
  outputRange?: unknown[]
  extrapolateLeft?: string
  extrapolateRight?: string
}

/** The value of an interpolated node of `Animated`, as the system's native half calculates it. */
export function interpolate(value: number, config: Interpolation, isIos: boolean) {
  const { inputRange = [], outputRange = [], extrapolateLeft, extrapolateRight } = config
  const next = inputRange.findIndex((end, index) => index > 0 && end >= value)
  const to = next < 0 ? inputRange.length - 1 : next
  const [inputMin = 0, inputMax = 0] = inputRange.slice(to - 1)
  const [outputMin = 0, outputMax = 0] = outputRange.slice(to - 1) as number[]
  if (value < inputMin && extrapolateLeft === 'identity') return value
  if (value > inputMax && extrapolateRight === 'identity') return value
  let x = value
  if (value < inputMin && extrapolateLeft === 'clamp') x = inputMin
  if (value > inputMax && extrapolateRight === 'clamp') x = inputMax
  // iOS makes no exception for an empty range, and divides by zero.
  if (!isIos && outputMin === outputMax) return outputMin
  if (!isIos && inputMin === inputMax) return value <= inputMin ? outputMin : outputMax
  return outputMin + ((x - inputMin) * (outputMax - outputMin)) / (inputMax - inputMin)
}
