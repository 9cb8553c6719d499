/*
 * Drives the chapter reader in a browser and checks what a user sees while reading, listening,
 * selecting and recovering from failed loads. A test first arranges settings, network rules or a
 * held response, and then reaches the reader through openChapter or openReader, because what is
 * arranged has to be in place before the text loads. Positions are measured by boxOf in viewport
 * pixels, and expectAtTop builds on it to wait until scrolling has brought an element to the top
 * of the chapter. The current state is read from the page itself: role=mark for selected verses,
 * #playing-verse for the audio, and the title for the chapter.
 */
import type { Locator, Page } from '@playwright/test'

import { openChapter } from './support/bibleSteps'
import { fetchContent } from './support/fetchContent'
import { john3, openReader, storeSettings, swipe, verse } from './support/readerSteps'
import {
  enterAsGuest,
  expectScreen,
  longPress,
  pressBrowserBack,
  sentEvents,
} from './support/steps'
import { expect, test } from './support/test'

/**
 * Playwright gives null instead of a box for an element that is not visible. Throwing here turns
 * that into a clear failure rather than an arithmetic error in the caller.
 */
async function boxOf(locator: Locator) {
  const box = await locator.boundingBox()
  if (!box) throw new Error('It is not on the screen.')
  return { ...box, bottom: box.y + box.height }
}

/**
 * Polls because the scroll may still be under way. The absolute difference matters: a verse
 * scrolled 200 pixels above the frame would otherwise count as less than 30. With the frame at 56
 * and the verse at 80 the distance is 24, which passes.
 */
async function expectAtTop(page: Page, shown: Locator) {
  const frame = page.getByTestId('chapter-page')
  await expect
    .poll(async () => Math.abs((await boxOf(shown)).y - (await boxOf(frame)).y))
    .toBeLessThan(30)
}

test('a chapter opens at the chosen verse, turns with a swipe and leads back to its pickers', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await openChapter(page, { bookId: 'JHN', chapter: 3, verse: 16 })
  await expectScreen(page, 'John 3')
  await expect(verse(page, 16)).toContainText('For God so loved the world')
  await expectAtTop(page, verse(page, 16))

  // The first swipe covers 30 pixels and must not turn the page; the second covers 280 and must.
  // Had both turned it, the title would be John 5.
  await swipe(page, 340, 310)
  await swipe(page, 340, 60)
  await expectScreen(page, 'John 4')
  await expectAtTop(page, verse(page, 1))
  await expect(page.getByTestId('tooltipContainer')).toBeHidden()
  // Matching against an array also compares its length, so an extra openText event fails as surely
  // as a missing one.
  await expect
    .poll(() => sentEvents(services, 'openText'))
    .toMatchObject([
      { bookId: 'JHN', chapter: '3', filesetId: 'ENGJXRN_TF' },
      { bookId: 'JHN', chapter: '4', filesetId: 'ENGJXRN_TF' },
    ])

  await page.getByRole('button', { name: 'Collapse' }).click()
  await expect(page.getByTestId('chapter-detail')).toBeHidden()
  await expectScreen(page, 'John 4')
  // Without exact, the name would match as a substring and also find 12, 20 or 21.
  await page.getByRole('button', { name: '2', exact: true }).click()
  await page.getByTestId('reader-title').click()
  await expectScreen(page, 'John')
})

test('verses that have arrived do not wait for the formatted text', async ({
  page,
  services,
  device,
}) => {
  await enterAsGuest(page)
  await storeSettings(page, device, { autoScroll: false })
  // The promise runs its callback at once, so release already holds the resolver when the route is
  // installed. Until it is called, requests for formatted text hang while the plain verses can
  // load.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/media/text/**', (route) => released.then(() => route.continue()))
  await openReader(page, services, john3)
  await expect(verse(page, 16)).toContainText('For God so loved the world')

  // Listening starts before the release, or the response could slip by unnoticed. Its late arrival
  // must not swap the text under the reader; the formatted version appears after leaving the
  // chapter and coming back.
  const formatted = page.waitForResponse(/media\/text/)
  release()
  await formatted
  await expect(page.getByTestId('formatted-chapter')).toHaveCount(0)
  await swipe(page, 350, 40)
  await expect(page.getByTestId('reader-title')).toContainText('John 4')
  await swipe(page, 40, 350)
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await expect(page.getByTestId('formatted-chapter')).toBeVisible()
})

test('the text follows the audio from a long press on into the next chapter', async ({
  page,
  services,
}) => {
  await services.setShortAudio(true)
  await openReader(page, services, john3)
  const playing = page.locator('#playing-verse')

  // The press does nothing until the recording's timestamps have loaded.
  await expect(async () => {
    // The delay keeps the mouse button down for 700 ms, which makes the click a long press. The
    // short timeout below lets a press that came too early be repeated soon.
    await verse(page, 20).click({ delay: 700 })
    await expect(playing).toBeVisible({ timeout: 1000 })
  }).toPass()
  await expect(page.getByTestId('tooltipContainer')).toBeHidden()
  // Matches the superscript numbers 21 to 23 but not 20, so it passes only once the audio has
  // moved on from the pressed verse.
  await expect(playing).toContainText(/²[¹²³]/)
  await expectAtTop(page, playing)

  const pause = page.getByRole('button', { name: 'Pause' })
  await pause.click()
  // Verse 36 is the last of John 3, so playback soon crosses into John 4. The highlight must then
  // reach verse 2, 3 or 4 there, which shows that following goes on after the change of chapter.
  await longPress(page, verse(page, 36), pause)
  await expectScreen(page, 'John 4')
  await expect(playing).toContainText(/^[²³⁴]\s/)
  await expectAtTop(page, playing)
})

test('after a restart the reader is scrolled to the last played verse', async ({
  page,
  services,
  device,
}) => {
  await services.setShortAudio(true)
  await enterAsGuest(page)
  await openChapter(page, { bookId: 'JHN', chapter: 3, verse: 20 })
  const playing = page.locator('#playing-verse')
  await page.getByTestId('play-button').click()
  await expect(playing).toContainText(/²[¹²³]/)
  await page.getByRole('button', { name: 'Pause' }).click()
  // Read after pausing, since the highlight could otherwise move on between this line and the
  // reload.
  const heard = await playing.innerText()
  // The position must have reached storage before the reload, which discards whatever is still in
  // memory. The pattern wants a number whose first two digits lie between 63 and 79.
  await expect.poll(() => device.readStored('chapterDetailPosition')).toMatch(/:\s*(6[3-9]|7\d)/)

  await page.reload()
  await expectScreen(page, 'John 3')
  await expect(playing).toHaveText(heard)
  await expectAtTop(page, playing)
})

test('the tooltip appears beside the pressed verse, and the selection is shared', async ({
  page,
  services,
}) => {
  await openReader(page, services, { ...john3, verse: 16 })
  await expectAtTop(page, verse(page, 16))
  const tooltip = page.getByTestId('tooltipContainer')
  const selected = page.locator('[data-testid=verse][role=mark]')

  await verse(page, 16).tap()
  await expect(selected).toHaveCount(1)
  // A precision of -1 allows a difference of less than 5, so the gap between verse and tooltip may
  // be anything between 3 and 13 pixels. Here the tooltip sits below the verse; after the next tap
  // it sits above verse 18.
  expect((await boxOf(tooltip)).y - (await boxOf(verse(page, 16))).bottom).toBeCloseTo(8, -1)
  await verse(page, 18).tap()
  // A second tap extends the selection to a range, so verse 17 is marked too without having been
  // touched.
  await expect(selected).toHaveCount(3)
  expect((await boxOf(verse(page, 18))).y - (await boxOf(tooltip)).bottom).toBeCloseTo(8, -1)

  await page.getByTestId('shareButton').click()
  await expect(page.getByTestId('share-message')).toContainText(
    /^John 3:16-18\s+For God so loved .* Son of God\.\s+http/,
  )
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(selected).toHaveCount(0)

  await verse(page, 17).tap()
  await expect(tooltip).toBeVisible()
  // Going back closes the tooltip first and must not leave the chapter.
  await pressBrowserBack(page)
  await expect(tooltip).toBeHidden()
  await expectScreen(page, 'John 3')

  await verse(page, 17).tap()
  await expect(tooltip).toBeVisible()
  // Turning the screen to landscape lays the text out anew, and the selection is expected to go
  // with the old layout.
  await page.setViewportSize({ width: 844, height: 390 })
  await expect(selected).toHaveCount(0)
})

for (const [kind, autoScroll] of [
  ['plain', true],
  ['formatted', false],
] as const) {
  test(`the tooltip covers no line of the chosen verse in ${kind} running text`, async ({
    page,
    services,
    device,
  }) => {
    await enterAsGuest(page)
    await storeSettings(page, device, { autoScroll, oneVersePerLine: false })
    await openReader(page, services, john3)
    for (const [words, line] of [
      ['Now there was a man', 0],
      ['He came to Jesus by night', 0],
      ['The wind blows where', -1],
    ] as const) {
      const chosen = page.getByTestId('verse').filter({ hasText: words })
      // In running text a verse is an inline element, with one rectangle per line, where a single
      // bounding box would also take in neighbouring verses. The sides are copied into plain
      // objects because evaluate serialises what it returns.
      const findLines = () =>
        chosen.evaluate((verse) =>
          [...verse.getClientRects()].map(({ right, top, bottom }) => ({ right, top, bottom })),
        )
      // Takes the first line for 0 and the last for -1, and clicks 20 pixels inside its right end
      // at half height. A line with right 300, top 100 and bottom 124 is clicked at 280, 112. If
      // no line is found, the zeros put the click outside the page and the role check fails.
      const { right = 0, top = 0, bottom = 0 } = (await findLines()).at(line) ?? {}
      await page.mouse.click(right - 20, (top + bottom) / 2)
      await expect(chosen).toHaveAttribute('role', 'mark')

      const menu = await boxOf(page.getByTestId('tooltipContainer'))
      // The lines are measured again because selecting may have moved the text. An overlap of up
      // to 4 pixels is tolerated: with the menu starting at 200, a line ending at 203 is not
      // covered, but one ending at 206 is.
      const covered = (await findLines()).filter(
        (box) => box.bottom > menu.y + 4 && box.top < menu.bottom - 4,
      )
      expect(covered).toEqual([])
      // Clears the selection, which the next click would otherwise extend instead of starting
      // afresh.
      await pressBrowserBack(page)
    }
  })
}

test('formatted text shows its footnotes, and selects a divided verse whole', async ({
  page,
  services,
  device,
}) => {
  await enterAsGuest(page)
  await storeSettings(page, device, { autoScroll: false, oneVersePerLine: false, theme: '0' })
  await openReader(page, services, { ...john3, verse: 16 })
  await expect(page.getByTestId('chapter-detail')).toHaveCSS(
    'background-color',
    'rgb(255, 255, 255)',
  )
  await expect(page.getByTestId('footnote-marker')).toBeInViewport()
  await expect(page.getByText('Or: loved the world')).toHaveCount(0)

  await page.getByTestId('footnote-marker').tap()
  await expect(page.getByText('Or: loved the world in this way')).toBeVisible()
  await page.getByRole('button', { name: 'OK' }).click()
  // A press on the marker belongs to the footnote and must not select the verse around it as well.
  await expect(page.getByTestId('tooltipContainer')).toBeHidden()

  await page.getByText('but that the world should be saved').click()
  // This verse is rendered as two elements. Pressing one part has to mark both, hence two marks
  // for one verse.
  await expect(page.locator('[data-testid=verse][role=mark]')).toHaveCount(2)
  await expect(page.getByTestId('tooltipContainer')).toBeInViewport({ ratio: 1 })
})

test('a Pashto Bible reads and turns from the right under an English interface', async ({
  page,
  services,
}) => {
  // Like most languages of its script, Pashto is none of the interface's.
  const data = { ...(await fetchContent<object>(services, 'bibles/ARBVDV')), iso: 'pbt' }
  // Serves the real record with just its language code replaced, so the reader has to take the
  // direction from the Bible and not from the interface.
  await services.addRule({ path: '*/bibles/ARBVDV', body: { data }, times: 0 })
  await openReader(page, services, { ...john3, bibleId: 'ARBVDV', chapter: 2 })
  await expect(verse(page, 1)).toHaveCSS('direction', 'rtl')
  await expect(verse(page, 1)).toHaveCSS('text-align', 'right')
  expect((await boxOf(page.getByRole('button', { name: 'Collapse' }))).x).toBeGreaterThan(300)

  // The finger moves right to go forward here, the reverse of the swipes in left-to-right
  // chapters.
  await swipe(page, 60, 340)
  await expect(page.getByTestId('reader-title')).toContainText('3')
})

test('a chapter without text and one that could not be fetched look different', async ({
  page,
  services,
}) => {
  await openReader(page, services, { bibleId: 'SPABDA', bookId: 'JHN', chapter: 4 })
  await expect(page.getByText('No content available.')).toBeVisible()

  await services.addRule({ path: '*/filesets/SPABDA*/JHN/5', drop: true, times: 0 })
  await swipe(page, 340, 60)
  await expect(page.getByTestId('chapter-failed')).toBeVisible()
  await services.clearRules()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(verse(page, 1)).toBeVisible()
})

test('a failed recording lookup is retried, manually or on reconnecting', async ({
  page,
  services,
  device,
}) => {
  const retry = page.getByTestId('retry-audio')
  const play = page.getByTestId('play-button')
  const loseAudio = () =>
    services.addRule({ path: '*/filesets/ENGJXRN*A*/JHN/*', drop: true, times: 0 })

  // Until the player has started, it would refetch automatically.
  await openReader(page, services, john3)
  // The first recording has to be loaded before the rule is added, so that the failure strikes the
  // next chapter.
  await expect(play).toBeEnabled()
  await loseAudio()
  await swipe(page, 340, 60)
  await expect(retry).toBeVisible()
  await services.clearRules()
  await retry.click()
  await expect(play).toBeEnabled()

  await loseAudio()
  await page.getByRole('button', { name: 'Skip Next' }).click()
  await expect(retry).toBeVisible()
  await device.goOffline()
  await expect(retry).toBeHidden()
  // The rule goes while the device is still offline. If it went after reconnecting, the automatic
  // lookup could still run into it, and nobody presses retry in this half.
  await services.clearRules()
  await device.goOnline()
  await expect(play).toBeEnabled()
})

test('the opened verse stays at the top when the text moves, until the page is touched', async ({
  page,
  services,
}) => {
  await openReader(page, services, { ...john3, verse: 16 })
  // Not every browser has scroll anchoring for lines that grow above the viewport, and no phone
  // does.
  await page.addStyleTag({ content: '* { overflow-anchor: none }' })
  await expectAtTop(page, verse(page, 16))
  const grow = (number: number) =>
    verse(page, number).evaluate((element) => (element.style.minHeight = '300px'))

  // Verse 1 lies above the opened verse, so its growth pushes verse 16 down unless the reader
  // corrects the scroll.
  await grow(1)
  await expectAtTop(page, verse(page, 16))

  // Wheel events go to whatever is under the mouse, so the pointer must be over the text first.
  // This scroll ends the hold on verse 16; when verse 2 grows afterwards, the page must stay at
  // verse 1 and not jump back.
  await verse(page, 17).hover()
  await page.mouse.wheel(0, -5000)
  await expectAtTop(page, verse(page, 1))
  await grow(2)
  await verse(page, 1).tap()
  await expect(page.getByTestId('tooltipContainer')).toBeInViewport()
  await expectAtTop(page, verse(page, 1))
})
