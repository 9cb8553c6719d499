import { expect, type Page } from '@playwright/test'

import { look } from '@dev/journeys/support/look'
import { openPlan } from '@dev/journeys/support/planSteps'
import { openReader } from '@dev/journeys/support/readerSteps'
import { waitForSlide } from '@dev/journeys/support/steps'
import { expectSaved, readTrees } from '@dev/journeys/support/storedState'
import type { Device } from '@dev/journeys/support/device'
import type { Switches } from '@dev/testing/switches'

import { median, printFigure } from './compare'
import { LONG_FRAME, watchFrames } from './frames'
import { fillAccount, fillDevice, PLACE, PLAN_NAME, signInAndChooseBible } from './fullLibrary'

const ROUNDS = 11
const VERSES = 36

interface Side {
  page: Page
  device: Device
  services: Switches
}

/** Runs in the page before its own scripts: notes when the chapter's verses have been painted. */
function watchReader(verseCount: number) {
  const observer = new MutationObserver(() => {
    if (document.querySelectorAll('[data-testid="verse"]').length < verseCount) return
    observer.disconnect()
    // A task that is posted from within a frame runs once that frame is painted.
    requestAnimationFrame(() =>
      setTimeout(() => Object.assign(globalThis, { readerAt: performance.now() })),
    )
  })
  observer.observe(document, { childList: true, subtree: true })
}

/** The app starts again on the screen where it was left. */
async function leaveInReader({ page, device, services }: Side) {
  await openReader(page, services, PLACE)
  await expect.poll(() => device.readStored('lastRoute')).toContain('CHAPTER_DETAIL')
  await expectSaved(device, `"bookId":"${PLACE.bookId}","chapter":${PLACE.chapter}`)
  await page.goto('about:blank')
}

async function timeStart({ page }: Side) {
  await page.goto('/')
  const time = (await (await page.waitForFunction('globalThis.readerAt')).jsonValue()) as number
  await page.goto('about:blank')
  return time
}

/** Each passage that ends changes the plan, which is then saved. */
async function hearPlan({ page, device, services }: Side) {
  const countSaved = async () => (await readTrees(device)).split('"completed":true').length
  const heard = async () => (await services.requests('/complete')).length
  const hearUntil = (count: number) =>
    expect.poll(heard, { timeout: 30_000, intervals: [500] }).toBeGreaterThanOrEqual(count)

  await page.goto('/')
  const savedBefore = await countSaved()
  await page.getByRole('button', { name: 'Collapse' }).click()
  await openPlan(page, PLAN_NAME)
  await page.getByRole('button', { name: 'Continue Plan' }).click()
  await waitForSlide(page)
  await services.clearRequests()
  await hearUntil(1)
  const frames = []
  for (const count of [3, 5, 7]) {
    const getLongestFrame = await watchFrames(page)
    await hearUntil(count)
    frames.push(await getLongestFrame())
  }
  // Otherwise the frames would say nothing about saving.
  await expect.poll(countSaved).toBeGreaterThan(savedBefore + 5)
  return median(frames)
}

async function measure(full: Side, empty: Side) {
  await fillAccount(full.services)
  for (const { page, device } of [full, empty]) {
    await page.addInitScript(watchReader, VERSES)
    await signInAndChooseBible(page, device)
  }
  await fillDevice(full.page, full.device)
  for (const side of [full, empty]) await leaveInReader(side)

  const rounds = []
  for (let round = 0; round < ROUNDS; round++) {
    rounds.push({ full: await timeStart(full), empty: await timeStart(empty) })
  }
  const frame = await hearPlan(full)
  return {
    full: median(rounds.map((round) => round.full)),
    empty: median(rounds.map((round) => round.empty)),
    frame,
  }
}

export async function resume() {
  const options = { shaken: true }
  const { full, empty, frame } = await look(
    (one) => look((other) => measure(one, other), options),
    options,
  )
  const times = `${full.toFixed()} ms against ${empty.toFixed()} ms`
  printFigure(
    'resume',
    `${(full / empty).toFixed(2)} (${times}), longest frame ${frame.toFixed()} ms`,
    `under 1.2 and at most ${LONG_FRAME} ms`,
    full < 1.2 * empty && frame <= LONG_FRAME,
  )
}
