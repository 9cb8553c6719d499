const LONGEST_WAIT = 1000

const whenFree =
  typeof requestIdleCallback === 'function'
    ? requestIdleCallback
    : (task: () => void) => setTimeout(task, 100)

/** Resolves once the next frame is painted and nothing else is due, within a second at most. */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    const done = () => resolve()
    // A browser that is about to paint the next frame already counts as idle.
    if (typeof requestAnimationFrame === 'function') requestAnimationFrame(() => whenFree(done))
    // In the background no frame is ever painted.
    setTimeout(done, LONGEST_WAIT)
  })
