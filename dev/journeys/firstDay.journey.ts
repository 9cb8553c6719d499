import type { Page } from '@playwright/test'
import { fillFields } from './support/accountSteps'
import { openChapter } from './support/bibleSteps'
import { listRow } from './support/listSteps'
import { openPlan, pick, startPlan } from './support/planSteps'
import { openPlaylist } from './support/playlistSteps'
import { verse } from './support/readerSteps'
import { expectSound, startListening } from './support/soundSteps'
import { chooseLanguage, expectScreen, openTab, signOut } from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

test.use({ viewport: { width: 320, height: 568 } })

const password = 'sample-pass-4'
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

async function addVerse(page: Page, number: number, to: 'playlist' | 'plan') {
  await verse(page, number).click()
  await page.getByTestId('addButton').click()
  await page.getByTestId(`add-to-${to}`).click()
}

async function goBackTo(page: Page, ...titles: string[]) {
  for (const title of titles) {
    await button(page, 'Back').click()
    await expectScreen(page, title)
  }
}

test('a first day on a small phone, from signing up to signing out', async ({
  page,
  device,
  services,
}) => {
  test.slow()
  await services.setShortAudio(true)
  await startListening(page)

  await test.step('a mistake far above the button comes into view', async () => {
    await page.goto('/')
    await page.getByTestId('signUpButton').click()
    await fillFields(page, { email: 'dana', password, confirmPassword: password })
    await page.getByTestId('privacyAndTerms').scrollIntoViewIfNeeded()
    await page.getByTestId('login-signup').click()
    await expect(page.getByRole('alert')).toBeInViewport()
    await fillFields(page, { email: 'dana@example.org' })
    await page.getByTestId('login-signup').click()
  })

  await test.step('verses go into a playlist and a plan, and their book is downloaded', async () => {
    await openChapter(page, { bookId: 'JUD', chapter: 1 })
    await addVerse(page, 1, 'playlist')
    await fillFields(page, { 'playlist-name': 'Mercy' })
    await button(page, 'Save').click()
    await addVerse(page, 2, 'plan')
    await fillFields(page, { 'plan-name': 'Peace', 'plan-days': '2' })
    await page.getByTestId('plan-start-date').click()
    await pick(page)
    await button(page, 'Save').click()
    await listRow(page, 'Day 1').click()
    await button(page, 'Collapse').click()
    await expectScreen(page, 'Jude 1')
    await goBackTo(page, 'Jude')
    await button(page, 'Back').click()

    await button(page, 'Download Jude').click()
    await button(page, 'WITHOUT MUSIC').click()
    await expect(page.getByTestId('book-downloaded')).toBeVisible()
    await expect(page.getByTestId('sync-audio-play-pause')).toHaveCount(0)

    await openPlan(page, 'Peace')
    await startPlan(page, '2099-01-30')
    await expectSaved(device, '2099-01-30')
  })

  await test.step('offline, the plan is only read, and leaves the mini player its chapter', async () => {
    await device.goOffline()
    await page.reload()
    await button(page, 'Continue Plan').click()
    await expect(page.getByTestId('playlist-reader')).toContainText(/mercy.* be multiplied/i)
    await expect(page.getByRole('alert')).toContainText('No Network Connection')
    await page.getByTestId('reader-leave').click()
    await button(page, 'Back').click()
    await expect(page.getByTestId('collapsed-mini-player')).toContainText('Jude 1')
  })

  await test.step('the playlist is heard too: its passage came with the book', async () => {
    await openPlaylist(page, 'Mercy')
    await page.getByTestId('playlist-play').click()
    await expectSound(page, 'blob:')
    await page.getByTestId('reader-leave').click()
    await goBackTo(page, 'My Playlists', 'My Library')
  })

  await test.step('online again, the covers arrive', async () => {
    await openTab(page, 'discover')
    await device.goOnline()
    const covers = page.getByTestId('discover-collections').locator('img[src*="/media/"]')
    await expect(covers.first()).toBeAttached()
  })

  await test.step('the language outlasts the user, and the download does not', async () => {
    await chooseLanguage(page, 'German')
    await expectScreen(page, 'Mein Konto')
    await signOut(page)
    await page.getByTestId('createAccountLaterButton').click()
    await openTab(page, 'bible')
    await expectScreen(page, 'Meine Bibel')
    await expect(page.getByTestId('book-row-JUD').getByTestId('download-book')).toBeAttached()
  })
})
