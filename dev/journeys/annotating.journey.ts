/*
 * Tests bookmarks, highlights and notes in the reader, mostly by what happens when answers are
 * late, refused or missing. Routes hold requests until a test releases them, so the order of press
 * and answer is fixed and not left to timing. The tests then compare two sides: the marks on the
 * verses and the writes that the services recorded. Most of them sign in as a user whose
 * annotations are known.
 */
import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { putDownloadedChapter } from './support/downloadSteps'
import { john3, openReader, swipe, verse } from './support/readerSteps'
import { expectScreen, signIn } from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const YELLOW = 'rgb(255, 196, 69)'
const NONE = 'rgba(0, 0, 0, 0)'

/**
 * The press on the verse toggles its selection, which is what brings up the menu. A verse that is
 * already selected would lose its selection here, so such tests press the menu button directly.
 */
async function press(page: Page, number: number, button: 'bookmark' | 'marker' | 'view-notes') {
  await verse(page, number).click()
  await page.getByTestId(`${button}Button`).click()
}

/**
 * Works for a verse without a highlight; on a highlighted one the marker removes the colour and
 * offers no choice.
 */
async function highlightYellow(page: Page, number: number) {
  await press(page, number, 'marker')
  await page.getByRole('button', { name: 'Yellow' }).click()
}

const bookmarkOf = (page: Page, number: number) => verse(page, number).getByTestId('verse-bookmark')

/**
 * Leaves out the reads, so a test can count changes however often the lists are fetched.
 */
async function writes(services: Switches, kind: string) {
  const requests = await services.requests(`/${kind}`)
  return requests.filter(({ method }) => method === 'POST' || method === 'DELETE')
}

/**
 * dispatchEvent returns false when a listener cancels the event, so true means that the page would
 * ask before it is left.
 */
const isReloadQuestioned = (page: Page) =>
  page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })))

/** Ann has, in John 3, a bookmark at verse 5, a note at 8 and highlights at 3 and 16. */
async function openAsAnn(page: Page, services: Switches) {
  await signIn(page, 'ann')
  await openReader(page, services, john3)
  // Waiting for known marks makes sure that the bookmarks and highlights have arrived before a
  // test presses anything.
  await expect(bookmarkOf(page, 5)).toBeVisible()
  await expect(verse(page, 16)).toHaveCSS('background-color', YELLOW)
}

test('verses are bookmarked and highlighted, and stay so', async ({ page, services }) => {
  await openAsAnn(page, services)
  await press(page, 2, 'bookmark')
  await press(page, 5, 'bookmark')
  // Selects verse 6 and leaves it selected; the press on 7 then extends the selection, so one
  // highlight covers 6 to 7.
  await verse(page, 6).click()
  await highlightYellow(page, 7)
  await expect
    .poll(() => writes(services, 'highlights'))
    .toMatchObject([{ query: { verse_start: '6', verse_end: '7', highlighted_color: '#FFC445' } }])
  // Verse 2 gains a bookmark and verse 5 loses its own, one write each.
  await expect.poll(() => writes(services, 'bookmarks')).toHaveLength(2)

  await page.reload()
  await expect(bookmarkOf(page, 2)).toBeVisible()
  await expect(bookmarkOf(page, 5)).toBeHidden()
  await expect(verse(page, 7)).toHaveCSS('background-color', YELLOW)

  // Removing the highlight at verse 7 takes the whole range with it, so verse 6 is clear too.
  await press(page, 7, 'marker')
  await expect(verse(page, 6)).toHaveCSS('background-color', NONE)
  await press(page, 8, 'view-notes')
  await expect(page.getByTestId('note-text')).toHaveValue('Heard, never seen')
})

test('a slow service blocks neither the text nor undoing a change', async ({ page, services }) => {
  let letThrough = () => {}
  // Each call makes a new promise and points letThrough at its resolver. The route reads held when
  // a request comes in, so a new hold affects later requests and not those already released.
  const hold = () => new Promise<void>((resolve) => (letThrough = resolve))
  let held = hold()
  await page.route('**/users/1001/highlights?*', (route) => held.then(() => route.continue()))

  await signIn(page, 'ann')
  await openReader(page, services, john3)
  // The text is there while the highlights are still held back.
  await expect(verse(page, 16)).toHaveCSS('background-color', NONE)
  letThrough()
  await expect(verse(page, 16)).toHaveCSS('background-color', YELLOW)

  held = hold()
  await highlightYellow(page, 2)
  await expect(verse(page, 2)).toHaveCSS('background-color', YELLOW)
  // Undone before the service has answered the first write; the verse must clear at once all the
  // same.
  await press(page, 2, 'marker')
  await expect(verse(page, 2)).toHaveCSS('background-color', NONE)
  letThrough()
  // The second write names the highlight by its number, which comes with the answer to the first,
  // so it has to wait for that.
  await expect
    .poll(() => writes(services, 'highlights'))
    .toMatchObject([{ method: 'POST' }, { path: expect.stringMatching(/\/\d+$/), status: 200 }])
  await expect(verse(page, 2)).toHaveCSS('background-color', NONE)
})

test('a press waits for the list, even if the page is turned, or says that it could not be loaded', async ({
  page,
  services,
}) => {
  // The promise's executor runs at once, so release is already the real resolver when the test
  // calls it.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/users/1001/bookmarks?*', (route) => released.then(() => route.continue()))
  // With times at 0 the rule keeps failing until the rules are cleared.
  await services.addRule({ path: '*/users/1001/notes', status: 503, times: 0 })
  await signIn(page, 'ann')
  await openReader(page, services, john3)

  await press(page, 5, 'bookmark')
  await expect(page.getByRole('progressbar', { name: 'add or remove bookmark' })).toBeVisible()
  // A swipe to the left turns to the next chapter while the press is still waiting.
  await swipe(page, 350, 40)
  await expect(page.getByTestId('reader-title')).toContainText('John 4')
  // Leaving now would lose the waiting press, so the page has to object; once the write is done it
  // no longer does.
  expect(await isReloadQuestioned(page)).toBe(true)
  release()
  // Verse 5 already has a bookmark, which the page can know only from the list. Acting without it
  // would have sent a POST.
  await expect.poll(() => writes(services, 'bookmarks')).toMatchObject([{ method: 'DELETE' }])
  expect(await isReloadQuestioned(page)).toBe(false)

  await swipe(page, 40, 350)
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await press(page, 8, 'view-notes')
  await expect(page.getByTestId('dialog')).toContainText('Notes • John 3:8')
  await page.getByTestId('dialog-confirm').click()
  await services.clearRules()
  // The verse is still selected after the dialog, and pressing it again would clear the selection,
  // so just the button is pressed.
  await page.getByTestId('view-notesButton').click()
  await expect(page.getByTestId('note-text')).toHaveValue('Heard, never seen')
})

test('a press that still waits for the list does not undo a later one', async ({
  page,
  services,
}) => {
  // The highlights are requested in two ways: for the chapter, and without a chapter. Each has its
  // own release, so the test decides which arrives first.
  const arrivals = { list: () => {}, copy: () => {} }
  const list = new Promise<void>((resolve) => (arrivals.list = resolve))
  const copy = new Promise<void>((resolve) => (arrivals.copy = resolve))
  await page.route('**/users/1001/highlights?*', (route) =>
    (route.request().url().includes('chapter=') ? list : copy).then(() => route.continue()),
  )
  await signIn(page, 'ann')
  await openReader(page, services, john3)
  // This press waits for the chapter's list, which is held back until the end.
  await press(page, 7, 'marker')
  await expect(page.getByRole('progressbar', { name: 'add or remove highlight' })).toBeVisible()

  // The other answer is enough to show the highlights, while the chapter's list is still missing.
  arrivals.copy()
  await expect(verse(page, 16)).toHaveCSS('background-color', YELLOW)
  // Clears the selection. The next one is around it.
  await verse(page, 7).click()
  // Selecting from 4 to 11 puts verse 7 inside the new highlight, so the waiting press now
  // concerns a verse that has since changed.
  await verse(page, 4).click()
  await highlightYellow(page, 11)
  await expect(verse(page, 7)).toHaveCSS('background-color', YELLOW)

  // Set up before the release, so that the response cannot slip past.
  const listArrives = page.waitForResponse(/highlights\?.*chapter=/)
  arrivals.list()
  await listArrives
  // This bookmark is a later write to wait for: once it is recorded, a removal set off by the list
  // would have had its chance to show.
  await press(page, 2, 'bookmark')
  await expect.poll(() => writes(services, 'bookmarks')).toHaveLength(1)
  // A DELETE here would mean that the old press had undone the newer highlight.
  expect(await writes(services, 'highlights')).toMatchObject([{ method: 'POST' }])
})

for (const [trouble, rule] of [
  ['refuses', { status: 500 }],
  ['is gone', { drop: true }],
] as const) {
  test(`when the service ${trouble}, a bookmark is rolled back and the user informed`, async ({
    page,
    services,
  }) => {
    await openAsAnn(page, services)
    // Limited to POST so that the bookmarks still load. The spread adds either a status or a
    // dropped connection, which gives two tests with the same expectations.
    await services.addRule({ path: '*/users/1001/bookmarks', method: 'POST', times: 0, ...rule })
    await press(page, 2, 'bookmark')
    await expect(page.getByTestId('dialog')).toContainText('Bookmarks • John 3:2')
    await page.getByRole('button', { name: 'OK' }).click()
    await expect(bookmarkOf(page, 2)).toBeHidden()
    // The rollback may touch just the pressed verse; the bookmark that was there before stays.
    await expect(bookmarkOf(page, 5)).toBeVisible()
  })
}

test('the second press of a double press meets neither a colour nor the verse behind', async ({
  page,
  services,
}) => {
  await openAsAnn(page, services)
  await verse(page, 13).click()
  // The first press swaps the menu for the colours, so the second lands where a colour may now be.
  // The colours must still be open afterwards.
  await page.getByTestId('markerButton').dblclick()
  await expect(page.getByRole('button', { name: 'Yellow' })).toBeVisible()
  // Here the menu closes at the first press, and the second could reach the verse behind it and
  // select it.
  await page.getByRole('button', { name: 'Yellow' }).dblclick()
  await expect(verse(page, 13)).toHaveCSS('background-color', YELLOW)

  await verse(page, 13).click()
  await page.getByTestId('bookmarkButton').dblclick()
  await expect(bookmarkOf(page, 13)).toBeVisible()
  await expect(page.getByTestId('tooltipContainer')).toBeHidden()
  // One write of each kind shows that no second press counted, even where the marks look right.
  expect(await writes(services, 'highlights')).toHaveLength(1)
  expect(await writes(services, 'bookmarks')).toHaveLength(1)
})

test('the menu keeps its buttons in place while the recording is looked up', async ({
  page,
  services,
}) => {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  // Holds back the lookup of the recording, on which the add button depends.
  await page.route('**/filesets/ENGJXRN*A/**', (route) => released.then(() => route.continue()))
  await openReader(page, services, john3)
  await verse(page, 2).click()
  const add = page.getByTestId('addButton')
  await expect(add).toBeDisabled()
  const before = await page.getByTestId('bookmarkButton').boundingBox()
  release()
  await expect(add).toBeEnabled()
  // Compares position and size, so a button that appears, disappears or changes width beside it
  // fails the test.
  expect(await page.getByTestId('bookmarkButton').boundingBox()).toEqual(before)
})

test('a guest is asked to sign in', async ({ page, services }) => {
  await openReader(page, services, john3)
  await press(page, 2, 'bookmark')
  await expect(page.getByText('Log In or Sign Up')).toBeVisible()
  // The question has to come before any request, so not even a read is expected.
  expect(await services.requests('/bookmarks')).toEqual([])
})

test('a downloaded chapter is read offline, without the bookmark that was deleted last', async ({
  page,
  services,
  device,
}) => {
  test.slow()
  await signIn(page, 'ben')
  // The chapter is stored before it is annotated, so the marks seen offline later must have been
  // saved after the download.
  await putDownloadedChapter(page, device, services, john3)
  await expectScreen(page, 'Discover')
  await openReader(page, services, john3)
  await highlightYellow(page, 4)
  await press(page, 2, 'bookmark')
  await expect.poll(() => writes(services, 'bookmarks')).toHaveLength(1)
  await page.reload()
  await expect(bookmarkOf(page, 2)).toBeVisible()
  await expect(verse(page, 4)).toHaveCSS('background-color', YELLOW)
  await press(page, 2, 'bookmark')
  // The count includes the first write: one for adding the bookmark and one for deleting it.
  await expect.poll(() => writes(services, 'bookmarks')).toHaveLength(2)

  await device.goOffline()
  await page.reload()
  await expect(verse(page, 16)).toContainText('For God so loved the world')
  await expect(verse(page, 4)).toHaveCSS('background-color', YELLOW)
  // The stored copy must have followed the deletion, or the bookmark would come back offline.
  await expect(bookmarkOf(page, 2)).toBeHidden()

  await press(page, 2, 'bookmark')
  await expect(page.getByText('Connect to a network to access this feature.')).toBeVisible()
  await page.getByRole('button', { name: 'OK' }).click()
  await expect(page.getByRole('button', { name: 'OK' })).toBeHidden()
  // A change that cannot be sent must leave no mark behind.
  await expect(bookmarkOf(page, 2)).toBeHidden()

  // The next chapter is not stored, so the reader stays at John 3 and its verse 16 is still shown.
  await page.getByRole('button', { name: /next/i }).click()
  await expect(verse(page, 16)).toContainText('For God so loved the world')

  await device.goOnline()
  await openReader(page, services, { ...john3, chapter: 4 })
  // The reload returns to the saved place, so going offline has to wait until chapter 4 is written
  // there.
  await expectSaved(device, '"bookId":"JHN","chapter":4')
  await device.goOffline()
  await page.reload()
  await expect(page.getByTestId('chapter-offline')).toBeVisible()
  // The chapter must load by itself once the network is back, with no press or reload.
  await device.goOnline()
  await expect(verse(page, 1)).toContainText('when the Lord knew')
})
