import type { Page } from '@playwright/test'

import { chooseBible, openChapter, pickerCell } from './support/bibleSteps'
import { requestBook } from './support/downloadSteps'
import { deleteRow } from './support/listSteps'
import { expectSound, startListening } from './support/soundSteps'
import {
  enterAsGuest,
  expectScreen,
  longPress,
  openTab,
  sendSignInForm,
  signIn,
  signOut,
} from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const downloadAll = (page: Page) => page.getByRole('button', { name: /download all/i })
const tick = (page: Page, bookId: string) =>
  page.getByTestId(`book-row-${bookId}`).getByTestId('book-downloaded')

async function expectDownloaded(page: Page, bookId: string) {
  await expect(tick(page, bookId)).toBeVisible()
  await expect(page.getByTestId('sync-audio-play-pause')).toHaveCount(0)
}

test.beforeEach(({ services }) => services.setShortAudio(true))

test('a book goes on after a lost connection, and is read and heard offline', async ({
  page,
  device,
  services,
}) => {
  await services.setShortAudio(false)
  await startListening(page)
  await signIn(page)
  await chooseBible(page, 'King James')
  await services.addRule({ path: '/media/audio/*/JHN/3.mp3', delay_ms: 10_000, break_off: true })
  await requestBook(page, 'John')
  await expect(page.getByText('(20/21)')).toBeVisible()
  await device.goOffline()
  await expect(downloadAll(page)).toBeDisabled()
  await device.goOnline()
  await expect(downloadAll(page)).toBeEnabled()
  await expectDownloaded(page, 'JHN')

  await device.goOffline()
  await page.reload()
  await openChapter(page, { bookId: 'JHN', chapter: 3, verse: 16 })
  await expect(page.getByText('For God so loved the world')).toBeInViewport()
  await page.getByRole('button', { name: 'Play', exact: true }).click()
  await expectSound(page, 'blob:')
})

test('after a reload the user decides whether a Bible goes on', async ({
  page,
  device,
  services,
}) => {
  await enterAsGuest(page)
  await chooseBible(page, 'French formatted')
  await services.addRule({ path: '/media/text/*/2.html', delay_ms: 60_000, times: 0 })

  async function startAndReload() {
    await downloadAll(page).click()
    await page.getByRole('button', { name: 'WITH MUSIC' }).click()
    await expect(downloadAll(page)).toHaveText(/pause/i)
    await expectSaved(device, '"isDownloadingAll":true')
    await page.reload()
    await expect(page.getByText('were interrupted')).toBeVisible()
  }

  await startAndReload()
  await page.getByRole('button', { name: /^no$/i }).click()
  await openTab(page, 'bible')
  await expect(downloadAll(page)).toHaveText(/resume/i)

  await startAndReload()
  await services.clearRules()
  await page.getByRole('button', { name: /^yes$/i }).click()
  await expect(page.getByRole('button', { name: 'Downloaded' })).toBeDisabled()

  await device.goOffline()
  await page.getByTestId('book-JHN').click()
  await pickerCell(page, 'chapterList', 2).click()
  await page.getByTestId('verse-list').getByRole('button').first().click()
  await expect(page.getByTestId('verse').first()).toBeVisible()
})

test('a pause of a Bible holds for its recordings, and they go on with it', async ({
  page,
  services,
}) => {
  test.slow()
  await enterAsGuest(page)
  await chooseBible(page, 'Reina-Valera 1909')
  const recordings = async () => (await services.requests('.mp3')).length
  const toggle = page.getByTestId('sync-audio-play-pause')
  const path = '/hlx/api/download/*/REV'
  await services.addRule({ path, delay_ms: 600_000, times: 0 })
  await downloadAll(page).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
  await expect.poll(recordings).toBeGreaterThan(0)

  await downloadAll(page).click()
  await expect(toggle).toHaveAccessibleName('Play')
  const begun = await recordings()
  await page.waitForTimeout(1000)
  expect(await recordings()).toBe(begun)

  await downloadAll(page).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
  await expect(toggle).toHaveAccessibleName('Pause')
  await expect.poll(recordings).toBeGreaterThan(begun)
})

test('a reload in the middle of a file leaves no part of it, and the book goes on', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  const isHalfWritten = page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const stream = FileSystemWritableFileStream.prototype
        const { write } = stream
        stream.write = async function (content) {
          await write.call(this, (content as string).slice(0, 100))
          resolve()
          return new Promise(() => {})
        }
      }),
  )
  await requestBook(page, 'Jude')
  await isHalfWritten
  await expectSaved(device, '"type":"book"')
  await page.reload()
  await page.getByRole('button', { name: /^yes$/i }).click()
  await expectDownloaded(page, 'JUD')

  await device.goOffline()
  await openChapter(page, { bookId: 'JUD', chapter: 1 })
  await expect(page.getByTestId('verse').first()).toBeVisible()
})

test('a copyright notice that is all that was missing is fetched after a reload', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  let isHeld = true
  await page.route(/\/copyright\?/, (route) => isHeld || route.continue())
  await requestBook(page, 'Jude')
  await expectDownloaded(page, 'JUD')
  await expectSaved(device, '"type":"copyright"')
  isHeld = false
  await page.reload()
  await expectSaved(device, '"copyrightsDownloaded":true')
})

test('a download waits for a user whose token has expired', async ({ page, device, services }) => {
  await signIn(page)
  await chooseBible(page, 'King James')
  await services.addRule({ path: '*/annotations', delay_ms: 60_000 })
  await requestBook(page, 'Mark')
  await expectSaved(device, '"type":"book"')
  await services.expireTokens(1001)
  await page.reload()

  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ann')
  await page.getByRole('button', { name: /^yes$/i }).click()
  await expectDownloaded(page, 'MRK')
})

test('a Bible without text is downloaded and heard offline', async ({ page, device }) => {
  await startListening(page)
  await enterAsGuest(page)
  await chooseBible(page, 'German audio')
  await downloadAll(page).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
  await expectDownloaded(page, 'JHN')
  await device.goOffline()
  await openChapter(page, { bookId: 'JHN', chapter: 1, verse: false })
  await page.getByRole('button', { name: 'Play', exact: true }).click()
  await expectSound(page, 'blob:')
})

test('a long press downloads a chapter, and another offers to delete it', async ({ page }) => {
  // The code of the queues is fetched again.
  await page.route(/runDownloads/, (route) => route.abort(), { times: 1 })
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await page.getByTestId('book-JHN').click()
  await expectScreen(page, 'John')
  const cell = pickerCell(page, 'chapterList', 8)
  const withoutMusic = page.getByRole('button', { name: 'WITHOUT MUSIC' })
  const tooltip = page.getByTestId('tooltipContainer')
  await longPress(page, cell, withoutMusic)
  await withoutMusic.click()
  await expect(cell.getByTestId('chapter-item-fill')).toHaveCount(1)

  await longPress(page, cell, tooltip)
  await page.mouse.click(200, 650)
  await expect(tooltip).toHaveCount(0)
  await longPress(page, cell, tooltip)
  await page.getByTestId('deleteButton').click()
  await expect(cell.getByTestId('chapter-item-fill')).toHaveCount(0)
})

test('nothing is offered that cannot be downloaded', async ({ page }) => {
  await enterAsGuest(page)
  await chooseBible(page, 'Italian sample without filesets')
  await expect(downloadAll(page)).toBeDisabled()

  await chooseBible(page, 'Reina-Valera 1909 (sample B)')
  await expect(downloadAll(page)).toBeDisabled()
  await page.getByTestId('book-JHN').click()
  await pickerCell(page, 'chapterList', 8).click({ delay: 2000 })
  // A dialog would cover it.
  await page.getByRole('button', { name: 'Back' }).click()
  await expectScreen(page, 'My Bible')
})

test('a paused download is not offered once the platform refuses it', async ({
  page,
  services,
}) => {
  await signIn(page)
  await chooseBible(page, 'King James')
  await services.addRule({ path: '/hlx/api/download/*/MAT', delay_ms: 60_000, times: 0 })
  await downloadAll(page).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
  await page.getByRole('button', { name: 'Pause download all' }).click()
  await expect(downloadAll(page)).toBeEnabled()

  await signOut(page)
  await services.addRule({ path: '/hlx/api/download/*', status: 404, times: 0 })
  await signIn(page)
  await chooseBible(page, 'King James')
  await expect(page.getByRole('button', { name: 'Resume download all' })).toBeDisabled()
})

test('each user has their own downloads, and deletes them from the list', async ({ page }) => {
  await signIn(page)
  await requestBook(page, 'Jude')
  await expectDownloaded(page, 'JUD')
  await signOut(page)
  await signIn(page, 'ben')
  await openTab(page, 'bible')
  await expect(page.getByRole('button', { name: 'Download Jude' })).toBeEnabled()
  await signOut(page)

  await signIn(page)
  await openTab(page, 'library')
  await page.getByTestId('library-downloads').click()
  await expectScreen(page, 'My Downloads')
  const row = page.getByTestId('downloads-list').getByRole('button').first()
  await row.click()
  const book = page.getByTestId('download-row-JUD')
  await book.getByRole('button').first().click()
  await page.getByTestId('delete-whole-book').click()
  await page.getByTestId('dialog-cancel').click()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(book.getByTestId('book-downloaded')).toHaveCount(1)
  await page.getByRole('button', { name: 'Back' }).click()
  await expectScreen(page, 'My Downloads')

  await deleteRow(page, row)
  await page.getByRole('button', { name: 'Go to Bible' }).click()
  await expect(page.getByRole('button', { name: 'Download Jude' })).toBeEnabled()
})

test('a download that another tab has held back goes on', async ({ page, context, device }) => {
  test.slow()
  await enterAsGuest(page)
  // Held in the browser: a request left waiting at the service would block the next for that URL.
  let isHeld = true
  await page.route(/\/download\/\w+\/JUD\?/, (route) => isHeld || route.continue())
  await requestBook(page, 'Jude')
  await expectSaved(device, '"type":"book"')
  const other = await context.newPage()
  await other.goto('/')
  await expect(other.getByText('were interrupted')).toBeVisible()
  isHeld = false

  await page.keyboard.press('Shift')
  await expect(other.getByText('were interrupted')).toBeHidden()
  await page.getByRole('button', { name: /^yes$/i }).click()
  await expectDownloaded(page, 'JUD')
})

test('a book whose audio has failed is offered again', async ({ page, services }) => {
  await enterAsGuest(page)
  await services.addRule({ path: '/media/audio/*', status: 200, body: { error: 'Busy' }, times: 0 })
  await requestBook(page, 'Jude')
  await page.getByRole('button', { name: 'OK', exact: true }).click()
  await expect(tick(page, 'JUD')).toHaveCount(0)

  await services.clearRules()
  await requestBook(page, 'Jude')
  await expectDownloaded(page, 'JUD')
})

test('a downloaded chapter whose recording is gone plays the stream', async ({
  page,
  device,
  services,
}) => {
  await services.setShortAudio(false)
  await startListening(page)
  await enterAsGuest(page)
  await chooseBible(page, 'King James')
  await requestBook(page, 'Jude')
  await expectDownloaded(page, 'JUD')
  await expectSaved(device, '"copyrightsDownloaded":true')
  await page.evaluate(async (path) => {
    let folder = await navigator.storage.getDirectory()
    for (const name of path.split('/')) folder = await folder.getDirectoryHandle(name)
    await folder.removeEntry('audio.mp3')
  }, 'Tavora/downloads/ENGKJV/JUD/1')

  await openChapter(page, { bookId: 'JUD', chapter: 1 })
  await page.getByRole('button', { name: 'Play', exact: true }).click()
  await expectSound(page, '/JUD/1')
})

test('a download begun in the reader brings the copyright notices along', async ({
  page,
  device,
  services,
}) => {
  await signIn(page)
  await openChapter(page, { bookId: 'JUD', chapter: 1 })
  await page.getByRole('button', { name: 'More...' }).click()
  await page.getByRole('button', { name: 'Download', exact: true }).click()
  await page.getByRole('button', { name: 'Download Jude' }).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
  const row = page.getByTestId('download-row-JUD')
  await expect(row.getByTestId('book-downloaded')).toBeVisible()
  await expectSaved(device, '"copyrightsDownloaded":true')

  await row.getByRole('button', { name: 'Jude' }).click()
  await pickerCell(page, 'chapterList', 1).click()
  await pickerCell(page, 'verse-list', 1).click()
  await services.addRule({ path: '*/copyright', drop: true, times: 0 })
  await page.getByRole('button', { name: 'Learn More' }).click()
  const provider = page.getByRole('button', { name: 'Sample Society' })
  await expect(provider.locator('img')).toHaveAttribute('src', /^blob:/)
  await device.goOffline()
  await expect(provider).toHaveText('Sample Society')
})
