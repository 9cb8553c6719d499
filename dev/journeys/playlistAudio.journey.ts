import type { Page } from '@playwright/test'
import { deleteRow, listRow } from './support/listSteps'
import { chooseFromMenu } from './support/planSteps'
import { dismissError, openPlaylist, openShared } from './support/playlistSteps'
import { john3, openReader, verse } from './support/readerSteps'
import { expectSound, startListening } from './support/soundSteps'
import {
  expectScreen,
  makeLink,
  openTab,
  sentEvents,
  signIn,
  tapPushedLink,
  waitForSlide,
} from './support/steps'
import { expect, test } from './support/test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const reader = (page: Page) => page.getByTestId('playlist-reader')
const playingVerse = (page: Page) => reader(page).locator('#playing-verse')

test.beforeEach(({ page }) => startListening(page))

test('a selected verse becomes a playlist and is heard', async ({ page, services }) => {
  await signIn(page, 'cleo')
  await openReader(page, services, john3)
  await verse(page, 2).click()
  await page.getByTestId('addButton').click()
  await page.getByTestId('add-to-playlist').click()
  await page.getByTestId('playlist-name').fill('First')
  await button(page, 'Save').click()
  await expect(page.getByTestId('playlist-name')).toBeHidden()
  await button(page, 'Collapse').click()

  await openPlaylist(page, 'First')
  await page.getByTestId('playlist-play').click()
  await expectSound(page, '')
  await expect(playingVerse(page)).toContainText('²')
  await expect(reader(page).getByRole('heading', { name: 'John 3:2' })).toBeVisible()
})

test('the text follows the voice past a passage without audio', async ({ page }) => {
  await signIn(page)
  await openPlaylist(page, 'Zeta')
  await listRow(page, 'John 1').click()
  await expect(playingVerse(page)).toContainText('¹')
  await expect(playingVerse(page)).toContainText('²')
  await expect(playingVerse(page)).toContainText('⁶')
  await expect(playingVerse(page)).toBeInViewport()
  await reader(page).getByTestId('play-button').click()
  await expect(playingVerse(page)).toBeHidden()

  await page.reload()
  await expect(reader(page).getByRole('heading', { name: 'Philippians 4:6-7' })).toBeInViewport()
  await reader(page).getByTestId('verse').last().click()
  await expect(page.getByTestId('chapter-detail')).toBeInViewport()
})

test('listening is reported for each passage, also when a link ends it', async ({
  page,
  context,
  services,
}) => {
  await context.grantPermissions(['notifications'])
  await signIn(page)
  await openPlaylist(page, 'Chapters')
  await page.getByTestId('playlist-play').click()
  await expectSound(page, 'JHN-3', 4)
  await button(page, 'Skip Next').click()
  await expectSound(page, 'PSA-23', 4)
  await tapPushedLink(page, services, await makeLink(services, 'chapter', john3))
  await expect
    .poll(() => sentEvents(services, 'audioStop'))
    .toMatchObject([
      { playlistId: '604', planId: 'null', bookId: 'JHN', chapter: '3' },
      { playlistId: '604', planId: 'null', bookId: 'PSA', chapter: '23' },
    ])
})

test('a missing text is downloaded from the reader', async ({ page, services }) => {
  await signIn(page)
  await services.addRule({ path: '*/playlists/601', drop: true, times: 0 })
  await openPlaylist(page, 'alpha of love')
  await page.getByTestId('playlist-play').click()
  const downloads = reader(page).getByTestId('verse-title-download')
  await downloads.first().click()
  await expect(page.getByTestId('playlist-detail-snackbar')).toBeVisible()
  await expect(reader(page).getByText('For God so loved')).toBeVisible()
  await expect(downloads).toHaveCount(1)
})

test('a passage far down a long playlist opens in view', async ({ page, services }) => {
  await openShared(page, services, 750)
  await listRow(page, 'John 1:1').hover()
  await page.mouse.wheel(0, 100_000)
  // Each passage lasts three seconds, and the list follows to the next ones, which are in view too.
  await listRow(page, 'John 10:14').click()
  await expect(playingVerse(page)).toContainText(/¹[⁴-⁹]/)
  await expect(playingVerse(page)).toBeInViewport()

  // The covered list keeps to a screenful of rows, and to its place.
  await expect(page.getByTestId('playlist-items-list')).toBeHidden()
  await reader(page).getByTestId('play-button').click()
  await expect(playingVerse(page)).toBeHidden()
  expect(await page.getByTestId('list-item').count()).toBeLessThan(100)
  await page.getByTestId('reader-leave').click()
  await expect(listRow(page, 'John 10:14')).toBeInViewport()
})

test('the list of a playing playlist stays where the user has just scrolled', async ({
  page,
  services,
}) => {
  await openShared(page, services, 750)
  await page.getByTestId('playlist-play').click()
  await button(page, 'Collapse').click()
  const bar = page.getByTestId('collapsed-mini-player')
  await waitForSlide(page)
  await listRow(page, 'John 1:1').hover()
  await page.mouse.wheel(0, 3000)
  await expect(listRow(page, 'John 2:15')).toBeInViewport()

  // The list would now go to the next passage, which lasts three seconds.
  await expect(bar).toContainText('John 1:2')
  await page.waitForTimeout(1500)
  await expect(listRow(page, 'John 2:15')).toBeInViewport()
})

test('search results play as a playlist', async ({ page, services }) => {
  await signIn(page)
  await openTab(page, 'bible')
  await page.getByRole('button', { name: 'Search your Bible' }).click()
  await page.getByRole('textbox').fill('loved')
  await page.getByRole('textbox').press('Enter')
  await services.addRule({ path: '*/check/types', drop: true })
  await page.getByTestId('play-results').click()
  await dismissError(page)
  // The first verse has no recording, and the second has another than the app has chosen.
  const genesis = { book_id: 'GEN', chapter_end: 25, verse_start: 28, verse_end: 28 }
  const checked = [
    { ...genesis, chapter_start: 24, has_audio: false },
    { ...genesis, chapter_start: 25, has_audio: true, fileset_id: 'ENGJXRO1SA' },
  ]
  await services.addRule({ path: '*/check/types', body: checked })
  await page.getByTestId('play-results').click()
  await expectScreen(page, 'Search...: loved')
  const created = (await services.requests('/playlists')).find(({ method }) => method === 'POST')
  expect(created?.body).toMatchObject({
    items: [{ chapter_start: 25, verse_start: 28, fileset_id: 'ENGJXRO1SA' }],
  })
  await expect(button(page, 'Change Bible or Language')).toBeHidden()
  await button(page, 'Save').click()
  await expect(button(page, 'Change Bible or Language')).toBeVisible()
  await page.getByTestId('playlist-play').click()
  await expect(playingVerse(page)).toContainText(/loved/i)
})

test('highlights play as a playlist, to the end of the list and as it is filtered', async ({
  page,
  services,
}) => {
  const lastPlaylist = async () => {
    const requests = await services.requests('/playlists')
    const body = requests.findLast(({ method }) => method === 'POST')?.body
    return (body as { items: object[] }).items
  }
  await signIn(page)
  await openTab(page, 'library')
  await page.getByTestId('library-highlights').click()
  await expect(page.getByTestId('list-item').first()).toContainText('Matthew 5:14')
  await deleteRow(page, /^Matthew 5:14/)
  await page.getByTestId('play-highlights').click()
  await expectScreen(page, 'Highlights')
  await expect(listRow(page, 'Matthew 5:13')).toBeVisible()
  // All but the deleted one, and one without audio.
  const items = await lastPlaylist()
  expect(items).toHaveLength(14)
  expect(items.at(-1)).toMatchObject({ book_id: 'JHN', chapter_start: 3, verse_start: 16 })

  await button(page, 'Back').click()
  await page.getByTestId('searchText').fill('shepherd')
  await expect(page.getByTestId('list-item')).toHaveCount(1)
  await page.getByTestId('play-highlights').click()
  await expectScreen(page, 'Highlights')
  await expect(listRow(page, 'Psalms 23:1')).toBeVisible()
  expect(await lastPlaylist()).toHaveLength(1)
  await page.getByTestId('playlist-play').click()
  await expectSound(page, '')
  await expect(playingVerse(page)).toBeVisible()
})

test('a downloaded playlist is read and heard offline', async ({ page, services, device }) => {
  await signIn(page)
  await openShared(page, services, 501)
  await button(page, 'Follow').click()
  await services.addRule({ path: '*/text', delay_ms: 1000 })
  await chooseFromMenu(page, 'Download')
  const progress = page.getByRole('progressbar', { name: 'Downloading playlist...' })
  await expect(progress).toBeVisible()
  await expect(progress).toBeHidden()
  await expect.poll(async () => (await services.requests('item-mp3')).length).toBe(4)
  await page.getByTestId('playlist-menu').click()
  await expect(button(page, 'Downloaded')).toBeDisabled()
  await page.getByTestId('modal-backdrop').click()

  await device.goOffline()
  await listRow(page, 'Luke 22').click()
  await expectSound(page, 'blob:')
  await expect(playingVerse(page)).toContainText('¹⁹')

  // Its chapter is not on the device, so the passage itself goes on from a pressed verse.
  await reader(page).getByTestId('play-button').click()
  await reader(page).getByText(/^²⁰/).first().click()
  await reader(page).getByTestId('play-button').click()
  await expect(playingVerse(page)).toContainText('²⁰')
})

test('offline, a playlist of which nothing is on the device says so', async ({ page, device }) => {
  await signIn(page)
  await openPlaylist(page, 'Chapters')
  await button(page, 'Back').click()
  await device.goOffline()
  await listRow(page, 'Zeta').click()
  await listRow(page, 'John 1').click()
  await dismissError(page, 'No content available.')
})

test('a passage that opens offline says why it is silent, and plays once online', async ({
  page,
  device,
}) => {
  await signIn(page)
  await openPlaylist(page, 'Chapters')
  await device.goOffline()
  const notice = reader(page).getByRole('alert')
  await page.getByTestId('playlist-play').click()
  await expect(notice).toContainText('No Network Connection')
  await button(page, 'Collapse').click()
  await listRow(page, 'Psalms 23').click()
  await expect(notice).toBeInViewport({ ratio: 1 })

  await device.goOnline()
  await expect(notice).toBeHidden()
  await reader(page).getByTestId('play-button').click()
  await expectSound(page, 'PSA-23')
})

test('an English playlist has its mini player from left to right, whatever the reader shows', async ({
  page,
  services,
  device,
}) => {
  await openReader(page, services, { ...john3, bibleId: 'ARBVDV' })
  await expect.poll(() => device.readStored('persist:bibles')).toMatch(/"detail":{[^}]*"ARBVDV"/)
  await openShared(page, services, 501)
  await page.getByTestId('playlist-play').click()
  await button(page, 'Collapse').click()
  const playButton = page.getByTestId('collapsed-play-button')
  await expect.poll(async () => (await playButton.boundingBox())?.x).toBeGreaterThan(300)
})
