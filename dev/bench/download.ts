/*
 * Times the download of a whole Bible, text and audio, in the app and on a bare page that fetches
 * the same URLs and stores them in the browser's private file system. The two sides share `urls`:
 * the app's run fills it and the bare run reads it, so the app has to be measured first in each
 * round, as `compare` does. Both also report their longest frame. The medians decide whether the
 * goal is met.
 */
import { expect, type Page } from '@playwright/test'

import { chooseBible } from '@dev/journeys/support/bibleSteps'
import { enterAsGuest } from '@dev/journeys/support/steps'

import { compare, median, printFigure } from './compare'
import { LONG_FRAME, watchFrames } from './frames'

const AT_ONCE = 8

/** What the app has fetched, which the bare page then fetches too. */
let urls: string[] = []

/** Runs in the page: the time from a press on `button` until text and audio are there. */
async function timeDownload(button: HTMLElement) {
  // Looked up anew at each check, since the elements come and go during the download.
  const find = (id: string) => document.querySelector(`[data-testid="${id}"]`)
  const start = performance.now()
  button.click()
  // Both signs are needed: the button for deleting has to be there, and the one for pausing the
  // audio has to be gone. Checking every 50 ms can add about that much to the result.
  while (!find('delete-all-bible') || find('sync-audio-play-pause')) {
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  return performance.now() - start
}

async function inApp(page: Page) {
  await enterAsGuest(page)
  await chooseBible(page, 'Reina')
  await page.getByTestId('download-bible-download-all').click()
  await expect(page.getByTestId('dialog-confirm')).toBeVisible()
  // The app preloads its other screens during the first idle seconds.
  await page.waitForTimeout(3000)

  // Starts afresh in each round; otherwise the bare page of round two would fetch the files of
  // both rounds. The listener is in place before the confirming press, so that it sees the first
  // requests too.
  urls = []
  page.on('request', (request) => {
    if (/\/(download|timestamps|media)\//.test(request.url())) urls.push(request.url())
  })
  const getLongestFrame = await watchFrames(page)
  const time = await page.getByTestId('dialog-confirm').evaluate(timeDownload)
  return { time, longestFrame: await getLongestFrame() }
}

async function onBarePage(page: Page) {
  await page.goto('/')
  const getLongestFrame = await watchFrames(page)
  // The function runs in the page and can't see this module's variables, so the list and the limit
  // are passed in. The page gets a copy: emptying it leaves `urls` as it is.
  const time = await page.evaluate(
    async ({ waiting, atOnce }) => {
      const start = performance.now()
      const folder = await navigator.storage.getDirectory()
      let count = 0
      async function store(content: string | Blob) {
        // The counter goes up before the first wait, so parallel lanes never write to the same
        // file name.
        const file = await folder.getFileHandle(String(count++), { create: true })
        const writer = await file.createWritable()
        await writer.write(content)
        await writer.close()
      }
      /** The same files as in the app: one for each recording, one for each chapter's verses. */
      async function take(url: string) {
        // Goes past the HTTP cache, so that the network is part of the time.
        const response = await fetch(url, { cache: 'no-store' })
        if (url.includes('/media/')) return store(await response.blob())
        const { data = [] } = (await response.json()) as { data?: Record<string, unknown>[] }
        // Replies without verses are fetched and parsed, but store nothing.
        const verses = data.filter((entry) => 'verse_text' in entry)
        // A reply with verses of chapters 1 and 2, for example, becomes two files.
        for (const chapter of new Set(verses.map((verse) => verse.chapter))) {
          await store(JSON.stringify(verses.filter((verse) => verse.chapter === chapter)))
        }
      }
      const lanes = Array.from({ length: atOnce }, async () => {
        // The lanes draw from one list. `shift` removes a URL at once, so no two lanes take the
        // same entry, and a lane ends when the list is empty.
        for (let url = waiting.shift(); url; url = waiting.shift()) await take(url)
      })
      await Promise.all(lanes)
      return performance.now() - start
    },
    { waiting: urls, atOnce: AT_ONCE },
  )
  return { time, longestFrame: await getLongestFrame() }
}

export async function download() {
  const samples = await compare(
    { entry: 'app', measure: inApp },
    { entry: 'bare', measure: onBarePage },
    // The first round also pays for the services making the recordings.
    { rounds: 3 },
  )
  // Of three rounds the median is the middle one, so a single slow round doesn't decide the
  // figure.
  const app = median(samples.app.map(({ time }) => time))
  const bare = median(samples.bare.map(({ time }) => time))
  const frame = median(samples.app.map(({ longestFrame }) => longestFrame))
  // Printed for comparison; the goal looks at the app's own longest frame.
  const bareFrame = median(samples.bare.map(({ longestFrame }) => longestFrame))
  const frames = `${frame.toFixed()} ms against ${bareFrame.toFixed()} ms`
  const times = `${app.toFixed()} ms against ${bare.toFixed()} ms`
  printFigure(
    'download',
    `${(app / bare).toFixed(2)} (${times}), longest frame ${frames}`,
    `at most 1.5 and ${LONG_FRAME} ms`,
    app <= 1.5 * bare && frame <= LONG_FRAME,
  )
}
