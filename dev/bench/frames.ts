import type { Page } from '@playwright/test'

export const LONG_FRAME = 50

/** Runs in the page. The timestamp passed to a frame callback would hide how late it ran. */
function startWatching() {
  const frames = { longest: 0, isWatched: true }
  let last = performance.now()
  requestAnimationFrame(function onFrame() {
    const now = performance.now()
    frames.longest = Math.max(frames.longest, now - last)
    last = now
    if (frames.isWatched) requestAnimationFrame(onFrame)
  })
  return frames
}

/** The function that it returns ends the watch, and gives the longest time between two frames. */
export async function watchFrames(page: Page) {
  const frames = await page.evaluateHandle(startWatching)
  return () =>
    frames.evaluate(async (watched) => {
      await new Promise(requestAnimationFrame)
      watched.isWatched = false
      return watched.longest
    })
}
