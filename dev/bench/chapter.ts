import type { Locator, Page } from '@playwright/test'
import { MAX_CHAPTER_VERSES } from '@/core/constants'
import { openChapter, pickerCell } from '@dev/journeys/support/bibleSteps'
import { enterAsGuest } from '@dev/journeys/support/steps'
import { compare, median, printFigure } from './compare'

/**
 * Imitates a cheap phone. At full speed, most of the measured time would be the wait for a frame.
 */
const SLOWDOWN = 4

/** Runs in the page: the time from a press on `button` until every verse has been painted. */
async function timeOpening(button: HTMLElement, verseCount: number) {
  const start = performance.now()
  button.click()
  do await new Promise(requestAnimationFrame)
  while (document.querySelectorAll('[data-testid="verse"]').length < verseCount)
  // A task that is posted from within a frame runs once that frame is painted.
  await new Promise((resolve) => setTimeout(resolve))
  return performance.now() - start
}

/** The chapter has been open once, so that its text is cached. */
async function timeReopening(page: Page, opener: Locator) {
  const lastVerse = page.getByTestId('verse').nth(MAX_CHAPTER_VERSES - 1)
  await lastVerse.waitFor()
  await page.getByRole('button', { name: 'Collapse' }).click()
  await lastVerse.waitFor({ state: 'detached' })
  // The app preloads its other screens during the first idle seconds.
  await page.waitForTimeout(3000)

  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  return opener.evaluate(timeOpening, MAX_CHAPTER_VERSES)
}

async function inApp(page: Page) {
  await enterAsGuest(page)
  await openChapter(page, { testament: 'Old Testament', bookId: 'PSA', chapter: 119 })
  return timeReopening(page, pickerCell(page, 'verse-list', 1))
}

async function onBarePage(page: Page) {
  await page.goto('/')
  const opener = page.getByRole('button', { name: 'Open' })
  await opener.click()
  return timeReopening(page, opener)
}

export async function chapter() {
  const samples = await compare(
    { entry: 'app', measure: inApp },
    { entry: 'bareChapter', measure: onBarePage },
  )
  const [app, bare] = [median(samples.app), median(samples.bare)]
  const figure = `${(app / bare).toFixed(2)} (${app.toFixed()} ms against ${bare.toFixed()} ms)`
  printFigure('chapter', figure, 'under 1.3', app / bare < 1.3)
}
