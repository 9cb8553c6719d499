import type { Page } from '@playwright/test'

import type { Switches } from '@dev/testing/switches'
import { putDownloadedChapter } from './support/downloadSteps'
import { expectSilence, expectSound, hear, startListening } from './support/soundSteps'
import {
  enterAsGuest,
  makeLink,
  openTab,
  pressBrowserBack,
  sentEvents,
  signIn,
  tapPushedLink,
} from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const JOHN_3 = 'ENGJXRN2SA/JHN/3'
/** In the sample speech of 307 seconds, this verse runs from second 167 to 175. */
const VERSE_20 = 170 / 307

const panel = (page: Page) => page.getByTestId('mini-player')
const button = (page: Page, name: string) => panel(page).getByRole('button', { name, exact: true })
const bar = (page: Page) => page.getByTestId('collapsed-mini-player')

async function openJohn(page: Page, services: Switches, bibleId = 'ENGJXR', chapter = 3) {
  await page.goto(await makeLink(services, 'chapter', { bibleId, bookId: 'JHN', chapter }))
  await expect(panel(page)).toBeInViewport({ ratio: 0.99 })
}

/** Presses the seek bar at a share of its length, and holds it. */
async function holdSeekBar(page: Page, share: number) {
  const seekBar = page.getByTestId('seek-bar')
  await seekBar.hover()
  const box = await seekBar.boundingBox()
  if (!box) throw new Error('There is no seek bar.')
  await page.mouse.down()
  await page.mouse.move(box.x + 8 + (box.width - 16) * share, box.y + box.height / 2, { steps: 4 })
}

async function seekTo(page: Page, share: number) {
  await holdSeekBar(page, share)
  await page.mouse.up()
}

test.beforeEach(({ page }) => startListening(page))

test('a chapter plays, seeks, and continues in the mini player', async ({ page, services }) => {
  await openJohn(page, services)
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3, 2)
  await expect(page.getByTestId('total-time')).toHaveText('5:07')

  await holdSeekBar(page, VERSE_20)
  await expect(page.getByTestId('elapsed-time')).toHaveText(/2:49|2:50/)
  expect((await hear(page)).position).toBeLessThan(100)
  await page.mouse.up()
  await expectSound(page, JOHN_3, 173)

  await page.getByRole('button', { name: 'Collapse' }).click()
  await openTab(page, 'library')
  await expect(bar(page)).toContainText(/John 3:2\d·ESV/)
  await bar(page).getByRole('button', { name: 'Pause' }).click()
  await expectSilence(page)
  await expect
    .poll(() => sentEvents(services, 'audioStop'))
    .toMatchObject([{ filesetId: 'ENGJXRN2SA', bookId: 'JHN', chapter: '3' }])

  await bar(page).getByRole('button', { name: 'Expand' }).click()
  await expect(button(page, 'Play')).toBeVisible()
  await expect(bar(page)).toBeHidden()
})

test('the next chapter plays from prefetched data', async ({ page, services }) => {
  await openJohn(page, services)
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3)
  const nextBegun = page.waitForResponse('**/media/segment/*/JHN/4/0.ts*')
  await seekTo(page, 301 / 307)
  await nextBegun
  await services.addRule({ path: '/media/stream/*', status: 503, times: 0 })

  await expectSound(page, 'JHN/4', 2)
  await expect(page.getByTestId('reader-title')).toHaveText('John 4')

  await services.clearRules()
  await button(page, 'Skip Previous').click()
  await expectSound(page, JOHN_3)
  expect((await hear(page)).position).toBeLessThan(100)
})

test('a reload during playback comes back paused at the same position', async ({
  page,
  services,
  device,
}) => {
  await openJohn(page, services)
  await button(page, 'Play').click()
  await seekTo(page, VERSE_20)
  await expectSound(page, JOHN_3, 167)
  // The track, the reader's place and the position are written one after the other.
  await expectSaved(device, 'ENGJXR-JHN-3')
  await expect.poll(() => device.readStored('persist:bibles')).toMatch(/"detail":{[^}]*"JHN"/)
  await expect.poll(() => device.readStored('chapterDetailPosition')).toMatch(/:1[6-9]\d,/)

  await page.reload()
  await expect(page.getByTestId('elapsed-time')).toHaveText(/^(2:[45]|3:\d)\d$/)
  await expectSilence(page)
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3)
  expect((await hear(page)).position).toBeGreaterThanOrEqual(167)
})

test('a shared verse is shown and heard, also while its chapter plays', async ({
  page,
  context,
  services,
}) => {
  await context.grantPermissions(['notifications'])
  const openVerse = (verse: number) =>
    makeLink(services, 'chapter', { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3, verse })
  const playing = page.locator('#playing-verse')

  await page.goto(await openVerse(30))
  await expect(page.getByTestId('verse').nth(29)).toBeInViewport()
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3, 240)
  await expect(playing).toContainText(/³[⁰¹]/)

  await tapPushedLink(page, services, await openVerse(20))
  await expect(playing).toContainText('²⁰')
  await expectSound(page, JOHN_3, 167)
})

test('speed and sleep timer hold from chapter to chapter', async ({ page, services }) => {
  await openJohn(page, services)
  await button(page, 'Play').click()
  await button(page, 'Settings').click()
  await page.getByRole('button', { name: 'Speed +' }).click()
  await page.getByRole('button', { name: 'Sleep Timer 10' }).click()
  await pressBrowserBack(page)
  await button(page, 'Skip Next').click()
  await expectSound(page, 'JHN/4')
  expect((await hear(page)).rate).toBe(1.1)

  await page.clock.setSystemTime(Date.now() + 9 * 60_000)
  await expectSound(page, 'JHN/4', (await hear(page)).position + 2)
  await page.clock.setSystemTime(Date.now() + 10 * 60_000)
  await expectSilence(page)

  await button(page, 'Play').click()
  await expectSound(page, 'JHN/4', (await hear(page)).position + 2)
})

test('after a stream is interrupted, play resumes from there', async ({ page, services }) => {
  await openJohn(page, services)
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3)
  await services.addRule({ path: '/media/segment/*', drop: true, times: 0 })
  await seekTo(page, VERSE_20)
  await expect(panel(page).getByRole('alert')).toBeVisible()
  await expectSilence(page)
  await page.getByRole('button', { name: 'Collapse' }).click()
  await expect(bar(page).getByRole('alert')).toBeVisible()

  await services.clearRules()
  await bar(page).getByRole('button', { name: 'Play' }).click()
  await expectSound(page, JOHN_3)
  expect((await hear(page)).position).toBeGreaterThanOrEqual(167)
  await expect(bar(page).getByRole('alert')).toBeHidden()
})

test('a browser without native HLS plays streams too', async ({ page, services }) => {
  await page.addInitScript(() => (HTMLMediaElement.prototype.canPlayType = () => ''))
  await openJohn(page, services)
  await button(page, 'Play').click()
  await expectSound(page, 'blob:')
  await seekTo(page, VERSE_20)
  await expectSound(page, 'blob:', 167)
})

test('a browser that blocks playback shows the play button again', async ({ page, services }) => {
  await page.addInitScript(() => {
    const { play } = HTMLAudioElement.prototype
    HTMLAudioElement.prototype.play = () => {
      HTMLAudioElement.prototype.play = play
      return Promise.reject(new DOMException('No press', 'NotAllowedError'))
    }
  })
  await openJohn(page, services)
  await button(page, 'Play').click()
  await expectSilence(page)
  await button(page, 'Play').click()
  await expectSound(page, JOHN_3)
})

test('a Bible of text only has chapter buttons and no more', async ({ page, services }) => {
  await openJohn(page, services, 'ENGASV', 1)
  await expect(page.getByText('Sample line 1 of John 1.')).toBeVisible()
  await expect(button(page, 'Play')).toBeHidden()
  await expect(page.getByTestId('seek-bar')).toBeHidden()

  await button(page, 'Skip Next').click()
  await expect(page.getByText('Sample line 1 of John 2.')).toBeVisible()
  await button(page, 'More...').click()
  await expect(page.getByTestId('mini-player-bottom-menu').getByRole('button')).toHaveText([
    /Share Chapter/,
  ])
})

test('a Bible of audio only plays from chapter to chapter', async ({ page, services }) => {
  await openJohn(page, services, 'DEUAUD', 1)
  await expect(page.getByText('No content available.')).toBeVisible()
  await button(page, 'Play').click()
  await expectSound(page, 'JHN/1.mp3')
  await seekTo(page, 0.98)
  await expectSound(page, 'JHN/2.mp3')
})

test('a chapter can be added to a playlist or plan once its recording is known', async ({
  page,
  services,
}) => {
  const hold = async (url: RegExp) => {
    let release = () => {}
    const released = new Promise<void>((resolve) => (release = resolve))
    await page.route(url, (route) => released.then(() => route.fallback()))
    return release
  }
  const releaseRecording = await hold(/\/filesets\/ENGJXR\w+A/)
  const releaseDownloadCheck = await hold(/\/download\//)
  await signIn(page)
  await openJohn(page, services)
  await button(page, 'More...').click()
  const addTo = page.getByRole('button', { name: 'Add to Playlist or Plan' })
  await expect(addTo).toBeDisabled()
  const downloadCheck = page.waitForResponse(/\/download\//)
  releaseDownloadCheck()
  await downloadCheck
  releaseRecording()
  await expect(addTo).toBeEnabled()
  // "Download" would push it away from under the finger.
  await expect(page.getByTestId('mini-player-bottom-menu').getByRole('button')).toHaveCount(2)
  await addTo.click()
  await page.getByTestId('add-to-plan').click()
  await expect(page.getByTestId('add-to-menu')).toBeHidden()
})

test('a downloaded chapter plays without a connection', async ({ page, services, device }) => {
  await enterAsGuest(page)
  await expect.poll(() => device.readStored('persist:root')).toContain('ENGJXR-MAT-1')
  const place = { bibleId: 'ENGJXR', bookId: 'MAT', chapter: 1 }
  await putDownloadedChapter(page, device, services, { ...place, withAudio: true })
  await expect(bar(page)).toBeVisible()
  await device.goOffline()
  await page.reload()

  await bar(page).getByRole('button', { name: 'Play' }).click()
  await expectSound(page, 'blob:')
  await expect(bar(page)).toContainText(/Matthew 1:\d/)
})
