/*
 * Drives the reader's settings screen in a browser page and checks what each choice does to the
 * text on the page and to the sound that plays. Before each test the sound listener starts, a
 * guest enters and the reader opens on the `john3` chapter. The tests then move between reader and
 * settings through `openSettings` and `closeSettings`, which both wait for the change of screen
 * before they return. Some tests reload the page afterwards, so a choice has to come back from
 * storage and not from memory.
 */
import type { Page } from '@playwright/test'
import { putDownloadedChapter } from './support/downloadSteps'
import { john3, openReader, storeSettings, verse } from './support/readerSteps'
import { expectSilence, expectSound, hear, startListening } from './support/soundSteps'
import { enterAsGuest, expectScreen } from './support/steps'
import { expect, test } from './support/test'

/**
 * The two ids differ in a single digit, 2 against 1, so the background music test compares nearly
 * the whole id. The tests that check for 'JHN' accept either recording.
 */
const DRAMA = 'ENGJXRN2SA/JHN/3'
const PLAIN = 'ENGJXRN1SA/JHN/3'

/**
 * Without `exact`, Playwright matches any name that contains the text, in any case, and a click
 * fails when several buttons match.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const toggle = (page: Page, name: string) => page.getByRole('switch', { name })
const minutes = (page: Page, count: number) => button(page, `Sleep Timer ${count}`)

async function openSettings(page: Page) {
  await button(page, 'Settings').click()
  await expectScreen(page, 'Settings')
}

async function closeSettings(page: Page) {
  await button(page, 'Back').click()
  // The slider exists on the settings screen, so its absence tells that the reader is back. Later
  // checks would otherwise run during the change of screens.
  await expect(page.getByTestId('settings-font-size-slider')).toHaveCount(0)
}

/** Puts a finger on the label and moves it by this much, leaving it down. */
async function dragFrom(page: Page, label: number, by: { x: number; y: number }) {
  // `hover` scrolls the label into view and waits until it stops moving. `boundingBox` does
  // neither, so measuring first could give a point outside the viewport.
  await minutes(page, label).hover()
  const box = await minutes(page, label).boundingBox()
  if (!box) throw new Error(`The label ${label} is not shown.`)
  // Playwright's own touchscreen offers taps but no drags, so the touch events go through a
  // DevTools session, which exists in Chromium only.
  const session = await page.context().newCDPSession(page)
  // Step 0 puts the finger on the centre of the label and steps 1 to 10 each add a tenth of the
  // way. With `by.x` at 145 the offsets are 0, 14.5, 29 and so on up to 145.
  for (let step = 0; step <= 10; step++) {
    const x = box.x + box.width / 2 + (by.x * step) / 10
    const y = box.y + box.height / 2 + (by.y * step) / 10
    const type = step === 0 ? 'touchStart' : 'touchMove'
    await session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y }] })
  }
  // Lifting the finger is handed back as a function, so that a test can look at the preview while
  // the finger is still down. An ended touch has no points left, hence the empty list.
  return () => session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test.beforeEach(async ({ page, services }) => {
  await startListening(page)
  await enterAsGuest(page)
  await openReader(page, services, john3)
})

test('the text follows its settings, also after a restart', async ({ page }) => {
  // Seeing the raised verse number first gives meaning to the later check that it is gone.
  await expect(verse(page, 2)).toContainText('²')
  // Wheel events go to whatever lies under the pointer, so it must be over the chapter before
  // scrolling.
  await page.getByTestId('chapter-page').hover()
  await page.mouse.wheel(0, 900)
  await expect(verse(page, 15)).toBeInViewport()
  await openSettings(page)
  const slider = page.getByRole('slider', { name: 'Text Options' })
  await slider.hover()
  await page.mouse.down()
  // The press happened at the centre of the slider, where `hover` left the pointer. Four steps
  // send moves in between instead of a single jump.
  await page.mouse.move(389, 300, { steps: 4 })
  await page.mouse.up()
  await page.getByRole('radio', { name: 'Reader Mode 1' }).click()
  await page.getByRole('radio', { name: 'Alegreya' }).click()
  await toggle(page, 'Hide Verse Numbers').click()
  await toggle(page, 'Justified Text').click()
  await closeSettings(page)
  // The larger text still shows the verses that the user was reading.
  await expect(verse(page, 15)).toBeInViewport()

  // Called before and after the reload, so both states are held to the same values. They are
  // computed styles, which is why the colour is in rgb form.
  async function expectChosenAppearance() {
    await expect(verse(page, 2)).toHaveCSS('font-size', '32px')
    await expect(verse(page, 2)).toHaveCSS('font-family', /Alegreya/)
    await expect(verse(page, 2)).toHaveCSS('text-align', 'justify')
    await expect(verse(page, 2)).not.toContainText('²')
    await expect(page.getByTestId('chapter-detail')).toHaveCSS(
      'background-color',
      'rgb(255, 255, 255)',
    )
  }
  await expectChosenAppearance()
  await page.reload()
  await expectChosenAppearance()
})

test('running text ends auto-scroll, and auto-scroll brings the lines back', async ({ page }) => {
  await openSettings(page)
  // This has to come before the next click, which disables the switch. The choice itself is kept
  // and shows as checked again further down.
  await toggle(page, 'Justified Text').click()
  await toggle(page, 'One Verse Per Line').click()
  await expect(toggle(page, 'Auto-Scroll Text')).not.toBeChecked()
  await expect(toggle(page, 'Justified Text')).toBeDisabled()
  await closeSettings(page)
  await page.reload()
  await expect(page.getByTestId('formatted-chapter')).toBeVisible()
  // Justified text is still chosen here, but it must have no effect while the verses run on.
  await expect(page.getByText('For God so loved the world')).not.toHaveCSS('text-align', 'justify')

  await openSettings(page)
  await expect(toggle(page, 'Justified Text')).toBeDisabled()
  await toggle(page, 'Auto-Scroll Text').click()
  // One click on auto-scroll must bring back both other switches, since neither was touched after
  // the reload.
  await expect(toggle(page, 'One Verse Per Line')).toBeChecked()
  await expect(toggle(page, 'Justified Text')).toBeChecked()
  await closeSettings(page)
  await expect(page.getByTestId('formatted-chapter')).toHaveCount(0)

  await page.getByTestId('play-button').click()
  await expectSound(page, 'JHN')
  await page.getByTestId('seek-bar').click()
  // The click lands in the middle of the seek bar, so playback jumps well into the chapter. The
  // text has followed if the playing verse is in view and the first verse is not.
  await expect(page.locator('#playing-verse')).toBeInViewport()
  await expect(verse(page, 1)).not.toBeInViewport()
})

test('speed and background music change what plays, also after a restart', async ({ page }) => {
  await page.getByTestId('play-button').click()
  await expectSound(page, DRAMA)
  await openSettings(page)
  // Three clicks up and one down leave two steps: from 1.0 in steps of 0.1 that is 1.3, then 1.2.
  await button(page, 'Speed +').click({ clickCount: 3 })
  // The name holds a true minus sign, not a hyphen, and the exact match depends on it.
  await button(page, 'Speed −').click()
  await expect(page.getByTestId('audio-speed')).toHaveText('1.2x')
  // Leaving at once must not drop the change that is still pending.
  await toggle(page, 'Background Music').click()
  await closeSettings(page)
  await expectSound(page, PLAIN)
  // `hear` is read once without retrying, so it must follow `expectSound`, which waits for the new
  // recording.
  expect((await hear(page)).rate).toBe(1.2)

  await page.reload()
  await page.getByTestId('play-button').click()
  await expectSound(page, PLAIN)
  expect((await hear(page)).rate).toBe(1.2)
})

test('a tapped sleep timer survives a restart, counts down and stops the sound', async ({
  page,
  services,
}) => {
  await page.clock.install()
  await openSettings(page)
  await minutes(page, 30).tap()
  // An installed clock keeps running, so the first second may already have passed when the text is
  // read.
  await expect(page.getByRole('timer')).toHaveText(/^(30:00|29:)/)

  await openReader(page, services, john3)
  await page.getByTestId('play-button').click()
  await expectSound(page, 'JHN')
  await openSettings(page)
  // `fastForward` fires a due timer at most once. The jump from 29 to 24 minutes therefore shows
  // only if the remaining time is worked out from the clock, not by counting ticks.
  await page.clock.fastForward('05:00')
  await expect(page.getByRole('timer')).toHaveText(/^24:/)
  await page.clock.fastForward('25:00')
  await expectSilence(page)
  await expect(page.getByRole('timer')).toHaveCount(0)
})

test('a drag previews the sleep timer and starts it where it ends', async ({ page }) => {
  const timer = page.getByRole('timer')
  await openSettings(page)

  // The 10 pixels downwards show that a slightly slanted drag still counts. The preview stands at
  // exactly 40:00 until the finger lifts, and only then does the countdown begin.
  let release = await dragFrom(page, 10, { x: 145, y: 10 })
  await expect(timer).toHaveText('40:00')
  await release()
  await expect(timer).toHaveText(/^39:/)

  // At the rate of the first drag, 145 pixels for 30 minutes, 140 pixels from 40 would lead to
  // about 69, yet the expected value is 60.
  release = await dragFrom(page, 40, { x: 140, y: 0 })
  await expect(timer).toHaveText('60:00')
  await release()
  await expect(timer).toHaveText(/^59:/)

  // A finger that only meant to scroll changes nothing.
  release = await dragFrom(page, 20, { x: 0, y: -120 })
  await release()
  // Had the touched label been taken, the timer would have dropped to 20 minutes or just below.
  await expect(timer).toHaveText(/^59:/)

  await minutes(page, 0).click()
  await expect(timer).toHaveCount(0)
})

test('only what the chapter allows is offered', async ({ page, services, device }) => {
  await openSettings(page)
  await expect(toggle(page, 'Background Music')).toBeChecked()
  await device.goOffline()
  await expect(toggle(page, 'Background Music')).toHaveCount(0)
  await device.goOnline()

  // One recording, and no stream.
  await openReader(page, services, { ...john3, bibleId: 'ENGKJV' })
  await expect(page.getByTestId('play-button')).toBeVisible()
  await openSettings(page)
  // An absent switch also counts as zero while the screen is still being drawn, so something
  // visible is awaited first.
  await expect(page.getByTestId('bar')).toBeVisible()
  await expect(toggle(page, 'Background Music')).toHaveCount(0)
  await expect(toggle(page, 'Auto-Scroll Text')).toBeDisabled()
  await expect(toggle(page, 'Auto-Scroll Text')).not.toBeChecked()

  // No audio.
  await openReader(page, services, { bibleId: 'SPAR60', bookId: 'GEN', chapter: 1 })
  await openSettings(page)
  await expect(page.getByRole('heading', { name: 'Text Options' })).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Audio Options' })).toHaveCount(0)
})

test('auto-scroll is offered before the recording has been found', async ({ page, services }) => {
  let release = () => {}
  // A promise runs its callback at once, so `release` already holds the real resolver when the
  // route is set up. Requests for either recording then wait for it.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/filesets/ENGJXRN*A/**', (route) => released.then(() => route.continue()))
  // Chapter 3 was opened by `beforeEach` before the route existed, so another chapter is needed to
  // meet the held requests.
  await openReader(page, services, { ...john3, chapter: 4 })
  await openSettings(page)
  await expect(toggle(page, 'Auto-Scroll Text')).toBeChecked()
  release()
})

test('a downloaded chapter keeps auto-scroll and the adding of verses', async ({
  page,
  device,
  services,
}) => {
  await storeSettings(page, device, { dramaticReading: false })
  await putDownloadedChapter(page, device, services, { ...john3, withAudio: true })
  // The same chapter was already open before its download was put in place, so it is opened anew.
  await openReader(page, services, john3)
  await expect(button(page, 'Play')).toBeEnabled()

  await verse(page, 1).click()
  await expect(button(page, 'more options')).toBeVisible()
  await openSettings(page)
  await expect(toggle(page, 'Auto-Scroll Text')).toBeChecked()
})
