import type { Page } from '@playwright/test'
import { look } from '@dev/journeys/support/look'
import { openPlaylists } from '@dev/journeys/support/playlistSteps'
import { signIn, waitForSlide } from '@dev/journeys/support/steps'
import { median, printFigure } from './compare'
import { LONG_FRAME, watchFrames } from './frames'
import { scrollToEnd, STEP_PER_FRAME } from './list'

const ROUNDS = 3

async function longestFrame(page: Page, step: () => Promise<unknown>) {
  const getLongestFrame = await watchFrames(page)
  await step()
  // Long enough for what follows a step: the response, the slide, the saving of the store.
  await page.waitForTimeout(2000)
  return getLongestFrame()
}

/** Each step's longest frame with Ben's "Two Hundred". Roles are not queried: that takes frames. */
export async function measure(page: Page) {
  const firstIn = (list: string, row = 'list-item') =>
    page.getByTestId(list).getByTestId(row).first()
  const open = (target: ReturnType<Page['locator']>) => longestFrame(page, () => target.click())
  const fling = (row: ReturnType<Page['locator']>) => row.evaluate(scrollToEnd, STEP_PER_FRAME)

  await signIn(page, 'ben')
  await openPlaylists(page)
  await page.getByPlaceholder('Search your playlists...').fill('hundred')
  const playlist = page.getByText('Two Hundred')
  await playlist.waitFor()
  await page.waitForTimeout(2000)

  const opens = await open(playlist)
  const scrolls = await fling(firstIn('playlist-items-list'))
  const readerOpens = await open(page.getByTestId('playlist-play'))
  await page.getByTestId('playlist-reader').getByTestId('play-button').click()
  const readerScrolls = await fling(firstIn('passages', 'passage'))
  await page.getByTestId('reader-leave').click()

  await page.getByTestId('playlist-menu').click()
  const editorOpens = await open(page.getByText('Edit', { exact: true }))
  await waitForSlide(page)
  const drags = await longestFrame(page, async () => {
    const saved = page.waitForResponse((response) => response.request().method() === 'PUT')
    await page.mouse.move(200, 320)
    await page.mouse.down()
    await page.waitForTimeout(600)
    await page.mouse.move(200, 830, { steps: 40 })
    // At the edge the list scrolls under the row.
    await page.waitForTimeout(2000)
    await page.mouse.up()
    await saved
  })
  const editorScrolls = await fling(firstIn('edit-playlist-list'))
  return { opens, scrolls, readerOpens, readerScrolls, editorOpens, editorScrolls, drags }
}

export async function playlist() {
  const samples: Record<string, number>[] = []
  while (samples.length < ROUNDS) {
    samples.push(await look(({ page }) => measure(page), { shaken: true }))
  }
  const steps = Object.keys(samples[0] ?? {}).map((step) => ({
    step,
    time: Math.round(median(samples.map((sample) => sample[step] ?? NaN))),
  }))
  const figure = steps.map(({ step, time }) => `${step} ${time} ms`).join(', ')
  const isMet = steps.every(({ time }) => time <= LONG_FRAME)
  printFigure('playlist', figure, 'no frame over 50 ms', isMet)
}
