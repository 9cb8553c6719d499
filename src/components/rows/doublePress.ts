const DOUBLE_PRESS_MS = 400

let timer: ReturnType<typeof setTimeout> | undefined

/**
 * Call this when a swipe button is pressed. Its row may disappear, and the second press of a double
 * press would then open the row that takes its place.
 */
export function ignoreDoublePress() {
  clearTimeout(timer)
  // Not a comparison of times: a press that has to wait while the list renders is ignored too.
  timer = setTimeout(() => (timer = undefined), DOUBLE_PRESS_MS)
}

export const isDoublePress = () => timer !== undefined
