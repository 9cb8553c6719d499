import type { Page } from '@playwright/test'
import { compare, median, printFigure } from './compare'
import { ROW_COUNT, rowTitle } from './pages/rows'

/** A hard fling: 9,000 points a second. */
export const STEP_PER_FRAME = 150

/** Runs in the page: scrolls the list around `row` to its end, and returns the longest frame. */
export async function scrollToEnd(row: Element, step: number) {
  const scrolls = (box: Element) =>
    box.scrollHeight > box.clientHeight && /auto|scroll/.test(getComputedStyle(box).overflowY)
  let list: Element | null = row
  while (list && !scrolls(list)) list = list.parentElement
  if (!list) throw new Error('The rows are in nothing that scrolls.')

  // The timestamp passed to a frame callback is when it was due, which hides how late it ran.
  const nextFrame = () => new Promise(requestAnimationFrame).then(() => performance.now())
  let longest = 0
  let last = await nextFrame()
  while (list.scrollTop + list.clientHeight < list.scrollHeight - 1) {
    list.scrollTop += step
    const now = await nextFrame()
    longest = Math.max(longest, now - last)
    last = now
  }
  return longest
}

async function longestFrame(page: Page) {
  await page.goto('/')
  const firstRow = await page.getByText(rowTitle(0), { exact: true }).elementHandle()
  await page.waitForLoadState('networkidle')
  const longest = await firstRow.evaluate(scrollToEnd, STEP_PER_FRAME)
  await page.getByText(rowTitle(ROW_COUNT - 1), { exact: true }).waitFor()
  return longest
}

export async function list() {
  const samples = await compare(
    { entry: 'list', measure: longestFrame },
    { entry: 'bareList', measure: longestFrame },
    { rounds: 3 },
  )
  const [app, bare] = [median(samples.app), median(samples.bare)]
  const figure = `${(app / bare).toFixed(2)} (${app.toFixed()} ms against ${bare.toFixed()} ms)`
  printFigure('list', figure, 'no frame over 50 ms', Math.round(app) <= 50)
}
