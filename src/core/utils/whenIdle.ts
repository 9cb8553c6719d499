const LONGEST_WAIT = 1000

const whenFree =
  typeof requestIdleCallback === 'function'
    ? requestIdleCallback
    : (task: () => void) => setTimeout(task, 100)

/** Resolves once what is on its way to the screen shows, within a second at most. */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    const done = () => resolve()
    // A browser that is about to paint the next frame already counts as idle.
    if (typeof requestAnimationFrame === 'function') requestAnimationFrame(() => whenFree(done))
    // In the background there are no frames.
    setTimeout(done, LONGEST_WAIT)
  })
