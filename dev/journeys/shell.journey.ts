import { EventEmitter, once } from 'node:events'
import type { Page } from '@playwright/test'
import { openChapter } from './support/bibleSteps'
import { requestBook } from './support/downloadSteps'
import { catalogueRow } from './support/finderSteps'
import { dismissError } from './support/playlistSteps'
import {
  enterAsGuest,
  expectScreen,
  makeLink,
  openTab,
  pressBrowserBack,
  sentEvents,
} from './support/steps'
import { expect, test } from './support/test'

const APP_FILE = '**/AppStackNavigator-*.js'
const spanish = { language: { id: 6411, iso: 'spa', name: 'Spanish', autonym: 'Español' } }

const titleColor = (page: Page) =>
  page
    .getByRole('heading')
    .first()
    .evaluate((title) => getComputedStyle(title).color)

test('a guest walks the tabs, and the back button leads home and then out', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await expectScreen(page, 'Discover')
  for (const [tab, title] of [
    ['bible', 'My Bible'],
    ['library', 'My Library'],
    ['account', 'My Account'],
  ] as const) {
    await openTab(page, tab)
    await expectScreen(page, title)
  }
  await expect
    .poll(async () => (await sentEvents(services, 'pageView')).map(({ screen }) => screen))
    .toEqual(['DISCOVER', 'MY_BIBLE', 'MY_LIBRARY', 'ACCOUNT'])

  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')
  await pressBrowserBack(page)
  await expect(page).toHaveURL('about:blank')
})

test('the next start remembers the guest and the theme, and is no first run', async ({
  page,
  services,
  device,
}) => {
  await enterAsGuest(page)
  await openTab(page, 'account')
  await expectScreen(page, 'My Account')
  const darkTheme = await titleColor(page)
  await page.getByRole('switch', { name: 'Enable Light Mode' }).click()
  await expect.poll(() => titleColor(page)).not.toBe(darkTheme)
  const lightTheme = await titleColor(page)
  await expect.poll(() => device.readStored('isLightModeEnabled')).toBe('true')
  await page.getByTestId('account-rate-app').click()
  await page.getByTestId('rate-dismiss').click()
  await expect(page.getByTestId('rate-dialog')).toHaveCount(0)

  await page.reload()
  await expectScreen(page, 'Discover')
  expect(await titleColor(page)).toBe(lightTheme)
  await openTab(page, 'bible')
  await expect
    .poll(() => sentEvents(services, 'pageView'))
    .toContainEqual(expect.objectContaining({ screen: 'MY_BIBLE' }))
  expect(await sentEvents(services, 'firstRun')).toHaveLength(1)
})

test('the back button closes a sheet, then the screen, and "forward" does nothing', async ({
  page,
  services,
}) => {
  await page.goto(await makeLink(services, 'language', spanish))
  await expectScreen(page, 'Español')
  await expect(page.getByTestId('tab-discover')).toBeHidden()
  await page.getByRole('button', { name: 'Share' }).click()
  await expect(page.getByTestId('share-sheet')).toBeVisible()

  await pressBrowserBack(page)
  await expect(page.getByTestId('share-sheet')).toBeHidden()
  await expectScreen(page, 'Español')
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')

  await page.goForward()
  await page.waitForFunction('history.state === null')
  await expectScreen(page, 'Discover')
  await expect(page.getByTestId('tab-discover')).toBeVisible()
})

test('a message lies above a sheet that was opened after the last message', async ({ page }) => {
  const books = new EventEmitter()
  await page.route(/\/download\/\w+\/(MRK|LUK)/, async (route) => {
    if (route.request().url().includes('/LUK')) await once(books, 'fail')
    await route.fulfill({ status: 500, headers: { 'Access-Control-Allow-Origin': '*' } })
  })
  await enterAsGuest(page)
  await requestBook(page, 'Mark')
  await dismissError(page)

  await requestBook(page, 'Luke')
  await openTab(page, 'discover')
  await page.getByTestId('share-card').click()
  await expect(page.getByTestId('share-sheet')).toBeVisible()
  await expect(async () => {
    books.emit('fail')
    await expect(page.getByTestId('dialog')).toBeVisible({ timeout: 500 })
  }).toPass()
  await dismissError(page)
  await expect(page.getByTestId('share-sheet')).toBeVisible()
})

test('quick presses of the back button each take one step', async ({ page }) => {
  await enterAsGuest(page)
  await openChapter(page, { bookId: 'JHN', chapter: 3 })
  await page.waitForFunction('history.state.depth === 4')

  // A browser merges presses in quick succession into one history traversal.
  await page.evaluate(() => history.go(-3))
  await expectScreen(page, 'My Bible')
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')
})

test('going back never adds to the history, which would make Chrome skip the app', async ({
  page,
}) => {
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await page.getByTestId('my-bible-select').click()
  await page.getByRole('radio', { name: 'Languages' }).click()
  await page.getByRole('textbox').fill('Spanish')
  await catalogueRow(page, 'Spanish').click()
  await expectScreen(page, 'Español')
  await page.evaluate(() => {
    history.pushState = () => {
      throw new Error('An entry was added')
    }
  })

  await pressBrowserBack(page)
  await expect(page.getByRole('textbox')).toHaveValue('Spanish')
  await page.waitForFunction('history.state.depth === 2')
  await pressBrowserBack(page)
  await expectScreen(page, 'My Bible')
})

test('a reload on a deep screen is a restart, with nothing left to go back to', async ({
  page,
  services,
  device,
}) => {
  await page.goto(await makeLink(services, 'language', spanish))
  await expectScreen(page, 'Español')
  await expect.poll(() => device.readStored('lastRoute')).toContain('DISCOVER_LANGUAGE_DETAIL')

  await page.reload()
  await expectScreen(page, 'Discover')
  await pressBrowserBack(page)
  await expect(page).toHaveURL('about:blank')
})

test('a right-to-left language mirrors the app from the next start on', async ({
  browser,
  baseURL,
}) => {
  const page = await browser.newPage({ baseURL, locale: 'ar' })
  await enterAsGuest(page)
  await expect.poll(() => page.evaluate(() => localStorage.getItem('isRTL'))).toBe('true')
  await page.reload()

  const first = await page.getByTestId('tab-discover').boundingBox()
  const last = await page.getByTestId('tab-account').boundingBox()
  expect(first?.x).toBeGreaterThan(last?.x ?? Infinity)
  await page.close()
})

test('a screen whose chunk failed to load can be retried', async ({ page }) => {
  await page.route(APP_FILE, (route) => route.abort())
  await page.goto('/')
  await page.getByTestId('createAccountLaterButton').click()
  await expect(page.getByTestId('screen-load-failure')).toBeVisible()

  await page.unroute(APP_FILE)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expectScreen(page, 'Discover')
})

test('a component that throws shows the error screen, a report and a way to relaunch', async ({
  page,
  services,
}) => {
  await page.route(APP_FILE, async (route) => {
    const code = await (await route.fetch()).text()
    await route.fulfill({
      contentType: 'text/javascript',
      body: code.replace(/\.useSafeAreaInsets\b/g, '.missingHook'),
    })
  })
  await page.goto('/')
  await page.getByTestId('createAccountLaterButton').click()
  await expect(page.getByText('Something Went Wrong.')).toBeVisible()
  await expect
    .poll(() => sentEvents(services, 'unhandledErrorLog'))
    .toMatchObject([{ error: expect.stringContaining('TypeError') }])

  await page.unroute(APP_FILE)
  await page.getByRole('button', { name: 'Relaunch' }).click()
  await expectScreen(page, 'Discover')
})
