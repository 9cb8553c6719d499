/*
 * Checks the Discover screen: where its sections lead, how each one fails and recovers, what is
 * left offline and how downloads are marked. The tests find their way by the section locators,
 * while `services` makes requests fail or wait and `device` cuts the connection. Where content
 * must survive offline, a test first waits until it is stored and then reloads, so that nothing
 * can come from memory.
 */
import type { Page } from '@playwright/test'

import { waitForDiscover } from './support/discoverSteps'
import { fetchContent } from './support/fetchContent'
import { catalogueRow } from './support/finderSteps'
import {
  chooseLanguage,
  enterAsGuest,
  expectScreen,
  openTab,
  pressBrowserBack,
  sentEvents,
  signIn,
} from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Looking inside one section keeps equal names apart, such as the "View All" and "Try again"
 * buttons that several sections can have.
 */
const section = (page: Page, name: string) => page.getByTestId(`discover-${name}`)
const chips = (page: Page, name: string) => section(page, name).getByTestId('chip')

test('a guest reaches everything that Discover shows', async ({ page, services }) => {
  await enterAsGuest(page)
  await expect(section(page, 'bibles').getByTestId('bible-abbr')).toHaveText(['ESV', 'KJV'])
  await page.getByTestId('verified-icon').last().click()
  await expect(page.getByTestId('tooltip')).toContainText('approved translation')

  await button(page, 'Coming Soon').click()
  await expectScreen(page, 'No content available.')
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')
  await expect(page.getByTestId('tooltip')).toBeHidden()

  await expect(chips(page, 'countries')).toHaveCount(6)
  // The chips are picked at random, so their texts are noted before leaving. The same six must be
  // there in the same order on return, not a new pick.
  const countries = await chips(page, 'countries').allTextContents()
  await chips(page, 'countries').first().click()
  // Events reach the service some time after the tap, so the log is polled. Other events may
  // surround the wanted one.
  await expect
    .poll(() => sentEvents(services, 'pageView'))
    .toContainEqual(expect.objectContaining({ screen: 'DISCOVER_COUNTRY_DETAIL' }))
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')
  await expect(chips(page, 'countries')).toHaveText(countries)

  const languages = await fetchContent<{ name: string; filesets: number }[]>(services, 'languages')
  const withBibles = languages.filter(({ filesets }) => filesets > 0).map(({ name }) => name)
  const shown = await chips(page, 'languages').allTextContents()
  expect(shown).toHaveLength(6)
  // `arrayContaining` asks that each shown name is among the languages with filesets, so a chip
  // for a language without them fails.
  expect(withBibles).toEqual(expect.arrayContaining(shown))
  await section(page, 'languages').getByRole('button', { name: 'View All' }).click()
  await expect(page.getByRole('radio', { name: 'Languages' })).toBeChecked()
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')

  await page.getByTestId('connect-to-lumoras').click()
  // Both start together, so the wait for the new tab is already in place when the click opens it.
  const [site] = await Promise.all([
    page.context().waitForEvent('page'),
    button(page, 'Continue').click(),
  ])
  await expect(site).toHaveURL(/\/become-a-christian$/)
  await site.close()

  await catalogueRow(page, 'King James Version').click()
  await expectScreen(page, 'My Bible')
  // Choosing the Bible must also cause a new request for the collections that carries its id. Only
  // these two query values are compared.
  await expect
    .poll(async () => (await services.requests('/collections')).map(({ query }) => query))
    .toContainEqual(expect.objectContaining({ language_code: 'en', bible_id: 'ENGKJV' }))
})

test('impatient taps share once, and open help once', async ({ page, services }) => {
  await enterAsGuest(page)
  // The delay keeps the first share under way while the second and third click arrive, so a
  // repeated request would show in the count.
  await services.addRule({ method: 'POST', path: '/outside/links', delay_ms: 1000 })
  await page.getByTestId('share-card').click({ clickCount: 3 })
  await expect(page.getByTestId('share-progress')).toBeVisible()
  await expect(page.getByTestId('share-message')).toBeVisible()
  await expect(page.getByTestId('share-progress')).toBeHidden()
  expect(await services.requests('/outside/links')).toHaveLength(1)
  await button(page, 'Close').click()

  // `window.open` is replaced by a function that notes the address, so no tab opens. The list has
  // to live on `window`, because this function runs in the page and cannot reach variables of the
  // test.
  await page.evaluate(() => {
    const opened: unknown[] = []
    Object.assign(window, { opened, open: (url: unknown) => opened.push(url) })
  })
  await page.getByTestId('support-header').first().dblclick()
  // The list must hold exactly one address, so a second opening by the double click would fail.
  expect(await page.evaluate('opened')).toEqual([expect.stringContaining('/chat/faqs')])
})

// Each row gives the section's name, the request that fails and a button that proves the section
// has loaded after a retry.
for (const [name, path, content] of [
  ['collections', '/society/api/collections', /^Easter/],
  ['bibles', '/hlx/api/bibles', /^KJV, King James Version/],
  ['languages', '/hlx/api/languages', 'View All'],
  ['countries', '/hlx/api/countries', 'View All'],
] as const) {
  test(`the ${name} fail by themselves and keep their place`, async ({ page, services }) => {
    await services.addRule({ path, drop: true, times: 0 })
    await enterAsGuest(page)
    await waitForDiscover(page)
    // One button on the whole page means that the other three sections loaded in spite of the
    // failure.
    await expect(button(page, 'Try again')).toHaveCount(1)
    const heightOf = async () => (await section(page, name).boundingBox())?.height
    // Measured while the section shows its error, to be compared with the loaded section, so that
    // the content below does not jump.
    const height = await heightOf()

    await services.clearRules()
    await section(page, name).getByRole('button', { name: 'Try again' }).click()
    await expect(section(page, name).getByRole('button', { name: content })).toBeVisible()
    // The chips are random, and long names take a further line.
    if (content !== 'View All') expect(await heightOf()).toBe(height)
  })
}

test('offline, Discover shows what it has stored', async ({ page, device }) => {
  await signIn(page, 'ann')
  await expect(page.getByRole('heading', { name: 'I accepted Jesus on 12/25/2023' })).toBeVisible()
  await waitForDiscover(page)
  // The collection and the Bible are awaited separately, as having one stored says nothing about
  // the other.
  await expectSaved(device, 'The Last Week')
  await expectSaved(device, 'King James Version')
  await device.goOffline()
  await page.reload()

  // The full list needs the connection and only gives a message, whereas the stored collection
  // below opens down to its playlist.
  await section(page, 'bibles').getByRole('button', { name: 'View All' }).click()
  await expect(page.getByTestId('account-snackbar')).toHaveText('No Network Connection')
  await button(page, 'Easter').click()
  await expectScreen(page, 'Easter')
  await button(page, 'One Reading, 1 Result').click()
  await expect(page.getByTestId('playlist-play')).toBeVisible()
})

test('offline with nothing stored, Discover waits for the connection', async ({ page, device }) => {
  await device.goOffline()
  await enterAsGuest(page)
  await expectScreen(page, 'No Network Connection')
  await expect(page.getByTestId('discover-search')).toBeHidden()

  await device.goOnline()
  // Nothing is tapped or reloaded after the connection returns, so Discover has to load by itself.
  await expect(button(page, 'Easter')).toBeVisible()
  await expect(chips(page, 'languages')).toHaveCount(6)
})

test('a collection whose playlists failed to load tries again', async ({ page, services }) => {
  await services.addRule({ path: '/society/api/collections/*', drop: true, times: 0 })
  await enterAsGuest(page)
  await button(page, 'Easter').click()
  await expectScreen(page, 'Something Went Wrong')
  // The failing rule has to go before the tap, or the new attempt would be dropped as well.
  await services.clearRules()
  await button(page, 'Try again').click()
  await expect(button(page, 'One Reading, 1 Result')).toBeVisible()
})

test('the collections follow the language, also when My Bible stays', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await expect(button(page, 'Easter')).toBeVisible()
  // The request for the default Bibles fails after half a second, so My Bible cannot change along
  // with the language. The Spanish title must appear all the same.
  await services.addRule({ path: '/society/api/bibles/defaults/types', drop: true, delay_ms: 500 })
  await chooseLanguage(page, 'Spanish')
  await openTab(page, 'discover')
  await expect(section(page, 'collections').getByRole('button')).toHaveText(['Pascua'])
})

test("a collection's playlists are downloaded, also one in two Bibles", async ({
  page,
  device,
  services,
}) => {
  const row = (id: number) => page.getByTestId(`collection-playlist-${id}`)
  const download = (id: number) => row(id).getByRole('button', { name: 'Download', exact: true })
  const check = (id: number) => row(id).getByRole('img', { name: 'Downloaded' })
  // The buttons work once My Bible is known to be downloadable.
  await enterAsGuest(page)
  await expectSaved(device, '"isDownloadable":true')

  await button(page, 'Easter').click()
  // A second of delay leaves time to see the progress bar before the check mark replaces it.
  await services.addRule({ path: '/society/api/playlists/*', delay_ms: 1000 })
  await download(501).click()
  await expect(row(501).getByRole('progressbar')).toBeVisible()
  await expect(check(501)).toBeVisible()
  // The other playlist in the collection must still offer its download, since the mark belongs to
  // one playlist.
  await expect(download(502)).toBeVisible()
  await pressBrowserBack(page)

  const twoBibles = page.getByRole('button', { name: /^Words for the Long Road/ })
  await twoBibles.click()
  await download(503).click()
  await expect(check(503)).toBeVisible()

  // The download must be in storage before the connection goes, because the reload has no other
  // source for the mark.
  await expectSaved(device, '"ENGKJV":{"5MAT3to3"')
  await device.goOffline()
  await page.reload()
  await twoBibles.click()
  await expect(check(503)).toBeVisible()
})

test("a download on a playlist's page shows in a collection that lacks its passages", async ({
  page,
  device,
  services,
}) => {
  // The collection names the playlist and its item count but none of its passages, so its own data
  // cannot tell what was downloaded.
  await services.addRule({
    path: '*/collections/11/expanded',
    body: { id: 11, playlists: [{ playlist_id: 502, name: 'One Reading', item_count: 1 }] },
    times: 0,
  })
  await enterAsGuest(page)
  await expectSaved(device, '"isDownloadable":true')
  await button(page, 'Easter').click()
  await button(page, 'One Reading, 1 Result').click()
  await page.getByTestId('playlist-menu').click()
  await page.getByTestId('bottomMenu').getByText('Download', { exact: true }).click()
  // Going back waits for the menu to close, so that the step leaves the playlist's page.
  await expect(page.getByTestId('bottomMenu')).toBeHidden()

  await pressBrowserBack(page)
  await expect(
    page.getByTestId('collection-playlist-502').getByRole('img', { name: 'Downloaded' }),
  ).toBeVisible()
})
