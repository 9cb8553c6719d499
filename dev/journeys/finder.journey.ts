import type { Page } from '@playwright/test'

import { waitForDiscover } from './support/discoverSteps'
import { catalogueRow, openFinder } from './support/finderSteps'
import {
  enterAsGuest,
  expectScreen,
  openTab,
  pressBrowserBack,
  sentEvents,
  whenRequestEnds,
} from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const field = (page: Page) => page.getByRole('textbox', { name: 'Search...' })
const chip = (page: Page, name: string) => page.getByRole('radio', { name })
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const list = (page: Page) => page.getByTestId('catalogue-list').last()

async function scrollUntilShown(page: Page, name: string) {
  await expect(async () => {
    await list(page).evaluate((box) => box.scrollBy(0, box.scrollHeight))
    await expect(catalogueRow(page, name)).toBeVisible({ timeout: 300 })
  }).toPass({ intervals: [100] })
}

/** Holds matching requests until the returned function is called. */
async function holdBack(page: Page, pattern: string) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(pattern, (route) => released.then(() => route.continue()))
  return release
}

test.beforeEach(async ({ page, services }) => {
  await enterAsGuest(page)
  await waitForDiscover(page)
  await services.clearRequests()
})

test('a country and a language lead to a new My Bible, despite slow and failing responses', async ({
  page,
  device,
  services,
}) => {
  const releaseCountries = await holdBack(page, '**/hlx/api/countries?*')
  await openFinder(page)
  // The stored countries show while they are refreshed, and the Bibles do not wait for them.
  await expect(catalogueRow(page, 'King James Version')).toBeVisible()
  // Phones add a space after a suggested word.
  await page.keyboard.type('méxi ')

  // Only a country has this name, so the finder moves on to the countries by itself.
  await expect(chip(page, 'Countries')).toBeChecked()
  releaseCountries()
  await services.addRule({ path: '/hlx/api/languages', status: 503, delay_ms: 300 })
  await catalogueRow(page, 'Mexico').click()
  await expect(page.getByText(/Bibles are available/)).toBeHidden()
  await button(page, 'Try again').click()
  await expect(page.getByText(/languages \(1\) spoken in Mexico/)).toBeVisible()

  await services.addRule({ path: '/hlx/api/bibles', drop: true })
  await catalogueRow(page, 'Español').click()
  await button(page, 'Try again').click()
  await expectScreen(page, 'Spanish Bibles')
  await list(page).getByTestId('verified-icon').click()
  await expect(page.getByTestId('tooltip')).toContainText('approved translation')
  await list(page).evaluate((box) => box.scrollBy(0, 40))
  await expect(page.getByTestId('tooltip')).toBeHidden()

  await catalogueRow(page, 'Reina-Valera 1909').click()
  await expectScreen(page, 'My Bible')
  await expect(page.getByRole('button', { name: /^Mateo/ })).toBeVisible()
  await expect.poll(() => sentEvents(services, 'myBibleChange')).toMatchObject([{ id: 'SPAR60' }])

  await expectSaved(device, 'méxi')
  await page.reload()
  await openFinder(page)
  await expect(field(page)).toHaveValue('méxi ')
  await expect(chip(page, 'Countries')).toBeChecked()
  await expect(catalogueRow(page, 'Mexico')).toBeVisible()
})

test('both English Bibles show when they are on page 2', async ({ page, services }) => {
  const bible = (abbr: string, name: string) => ({
    abbr,
    name,
    iso: 'eng',
    language: 'English',
    filesets: { 'hlx-prod': [{ id: `${abbr}_ET`, type: 'text_plain', size: 'C' }] },
  })
  const others = Array.from({ length: 25 }, (_, n) => bible(`ENGX${n}`, `Another ${n}`))
  const offered = [bible('ENGJXR', 'English Sample Version'), bible('ENGKJV', 'King James Version')]
  const meta = { pagination: { total: 27, last_page: 2 } }
  for (const data of [offered, others]) {
    await services.addRule({ path: '/hlx/api/bibles', body: { data, meta } })
  }

  await openFinder(page)
  await expectScreen(page, 'English Versions')
  await expect(list(page).getByTestId('bible-abbr')).toHaveText(['ESV', 'KJV'])
  const requested = (await services.requests()).filter(({ path }) => path === '/hlx/api/bibles')
  expect(requested).toMatchObject([{ query: { page: '1' } }, { query: { page: '2' } }])

  await catalogueRow(page, 'King James Version').click()
  await expectScreen(page, 'My Bible')
  await expect.poll(() => sentEvents(services, 'myBibleChange')).toMatchObject([{ id: 'ENGKJV' }])
})

test('a search pages to its end, drops a stale response and tells a failure from no result', async ({
  page,
  services,
}) => {
  await openFinder(page)
  await field(page).fill(' reina ')
  await scrollUntilShown(page, 'Reina-Valera 1909 \\(sample 58\\)')
  await expect(field(page)).not.toBeFocused()
  const pages = await services.requests('/bibles/search/reina')
  expect(pages).toMatchObject(['1', '2', '3', '4'].map((number) => ({ query: { page: number } })))

  const releaseLate = await holdBack(page, '**/bibles/search/king*')
  await Promise.all([page.waitForRequest('**/bibles/search/king*'), field(page).fill('king')])
  await expect(page.getByTestId('list-item-loader')).toBeVisible()
  await field(page).fill('sample 07')
  await expect(list(page).getByTestId('bible-abbr')).toHaveText(['T07'])
  const late = whenRequestEnds(page, '/bibles/search/king')
  releaseLate()
  await late
  await expect(list(page).getByTestId('bible-abbr')).toHaveText(['T07'])
  await expect(field(page)).toBeFocused()

  // The platform knows two more English Bibles, which are not on offer.
  await field(page).fill('ENG')
  await expect(list(page).getByTestId('bible-abbr')).toHaveText(['ESV', 'KJV'])

  await services.addRule({ path: '/hlx/api/bibles/search/*', drop: true })
  await field(page).fill('(zz')
  await button(page, 'Try again').click()
  await expect(page.getByText('Couldn\'t find "(zz" in any category')).toBeVisible()

  // A stored Bible that matches must not make a failed search look complete.
  await services.addRule({ path: '/hlx/api/bibles/search/*', drop: true })
  await field(page).fill('jxr')
  await expect(list(page).getByTestId('bible-abbr')).toHaveText(['ESV'])
  await button(page, 'Try again').click()
  await expect(button(page, 'Try again')).toBeHidden()

  await button(page, 'Clear text').click()
  await expectScreen(page, 'English Versions')

  // The platform lists Danish twice.
  await field(page).fill('danish')
  await expect(catalogueRow(page, 'Danish')).toHaveCount(1)
})

test('the finder and a country recover by themselves when the connection returns', async ({
  page,
  device,
}) => {
  await device.goOffline()
  await page.getByTestId('discover-search').click()
  await expectScreen(page, 'No Network Connection')
  await expect(field(page)).toBeHidden()
  await expect(chip(page, 'Bibles')).toBeHidden()

  await device.goOnline()
  await expect(catalogueRow(page, 'King James Version')).toBeVisible()
  await chip(page, 'Countries').click()
  await field(page).fill('south s')
  await page.route('**/hlx/api/languages?*', (route) => route.abort(), { times: 1 })
  await catalogueRow(page, 'South Sudan').click()
  await expect(button(page, 'Try again')).toBeVisible()
  await device.goOffline()
  await expectScreen(page, 'No Network Connection')

  await device.goOnline()
  await expect(page.getByText(/languages \(1\) spoken in South Sudan/)).toBeVisible()
  await pressBrowserBack(page)
  await expect(field(page)).toHaveValue('south s')
})

test('from the Bible tab the finder opens empty, and "back" returns there', async ({ page }) => {
  await openFinder(page)
  await chip(page, 'Languages').click()
  await field(page).fill('fra')
  await button(page, 'Back').click()

  await openTab(page, 'bible')
  await page.getByTestId('my-bible-select').click()
  await expectScreen(page, 'English Versions')
  await expect(field(page)).toHaveValue('')
  await pressBrowserBack(page)
  await expectScreen(page, 'My Bible')
  await openTab(page, 'discover')
  await expectScreen(page, 'Discover')
})
