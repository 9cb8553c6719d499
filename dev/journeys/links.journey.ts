import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { FilmTypes } from '@/core/appTypes'
import { openPlaylists } from './support/playlistSteps'
import { verse } from './support/readerSteps'
import {
  enterAsGuest,
  expectScreen,
  makeLink,
  openTab,
  pressBrowserBack,
  sentEvents,
  signIn,
  signOut,
  tapPushedLink,
  whenRequestEnds,
} from './support/steps'
import { expect, test } from './support/test'

test.use({ permissions: ['notifications', 'clipboard-read', 'clipboard-write'] })

const spanish = { language: { id: 6411, iso: 'spa', name: 'Spanish', autonym: 'Español' } }
const john3 = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3, verse: 16, title: 'John 3' }

test('a shared link opens the same screen for somebody new to the app', async ({
  page,
  browser,
  services,
}) => {
  await page.goto(await makeLink(services, 'language', spanish))
  await page.getByRole('button', { name: 'Share' }).click()
  await page.getByRole('button', { name: 'Copy' }).click()
  await expect(page.getByTestId('share-sheet')).toBeHidden()

  const message = await page.evaluate(() => navigator.clipboard.readText())
  const link = /http\S+/.exec(message)?.[0] ?? ''
  expect(message).toBe(
    `Español - Language\n\n${link} - Free access to the Bible in over 1700 languages`,
  )
  await expect.poll(() => sentEvents(services, 'share')).toMatchObject([{ deeplink: link }])

  const friend = await browser.newPage()
  await friend.goto(link)
  await expectScreen(friend, 'Español')
  await friend.getByRole('button', { name: 'Back' }).click()
  await expectScreen(friend, 'Discover')
  expect(await sentEvents(services, 'firstRun')).toContainEqual(
    expect.objectContaining({ deeplink: JSON.stringify(link) }),
  )
  await friend.close()
})

for (const [type, params, route] of [
  ['plan', { planId: 1 }, 'DISCOVER_PLAN_DETAILS'],
  ['playlist', { playlistId: 1, title: 'Easter' }, 'DISCOVER_PLAYLIST_DETAILS'],
  ['video_detail', { filmType: FilmTypes.GOSPEL_FILMS, iso: 'eng' }, 'DISCOVER_FILM_DETAIL'],
  ['video', { film: { path: 'https://example.org/mark.m3u8' } }, 'VIDEO_SCREEN'],
] as const) {
  test(`a ${type} link opens ${route} above Discover`, async ({ page, services, device }) => {
    await page.goto(await makeLink(services, type, params))
    await expect.poll(() => device.readStored('lastRoute')).toContain(route)
    await pressBrowserBack(page)
    await expectScreen(page, 'Discover')
  })
}

test('sharing shows an error when the link service is unreachable', async ({ page, services }) => {
  await page.goto(await makeLink(services, 'language', spanish))
  await expectScreen(page, 'Español')
  await services.addRule({ method: 'POST', path: '/outside/links', drop: true, times: 0 })
  await page.getByRole('button', { name: 'Share' }).click()
  await expect(page.getByText('Sharing service unavailable')).toBeVisible()

  await pressBrowserBack(page)
  await expect(page.getByText('Sharing service unavailable')).toBeHidden()
  await expectScreen(page, 'Español')
})

test('a link that is made slowly is offered only on its own screen', async ({ page, services }) => {
  await page.goto(await makeLink(services, 'language', spanish))
  await expectScreen(page, 'Español')
  let letThrough = () => {}
  const held = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route('**/outside/links', (route) => held.then(() => route.continue()), { times: 1 })
  await page.getByRole('button', { name: 'Share' }).click()
  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')

  await page.getByTestId('share-card').click()
  const message = page.getByTestId('share-message')
  await expect(message).toContainText('Lumora Bible App')
  const made = page.waitForResponse('**/outside/links')
  letThrough()
  await made
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(message).toBeHidden()
})

test('a bad link ends silently on the landing screen', async ({ page, services }) => {
  const link = await makeLink(services, 'chapter', { ...john3, bibleId: '../../users' })
  const delivered = whenRequestEnds(page, '/outside/links/')
  await page.goto(link)
  await delivered

  await page.getByTestId('createAccountLaterButton').click()
  await expectScreen(page, 'Discover')
  await expect.poll(() => sentEvents(services, 'pageView')).toMatchObject([{ screen: 'DISCOVER' }])
})

test('a link to a chapter that does not exist says so, over one that does', async ({
  page,
  services,
}) => {
  await page.goto(await makeLink(services, 'chapter', { ...john3, chapter: 99 }))
  await expect(page.getByTestId('dialog')).toContainText('No content available.')
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('reader-title')).toContainText('Matthew 1')
  await expect(verse(page, 1)).toBeVisible()
})

test('pushed links open from anywhere, and no screen is opened twice', async ({
  page,
  services,
  device,
}) => {
  const lastRoute = async () =>
    JSON.parse((await device.readStored('lastRoute')) ?? '{}') as unknown
  await enterAsGuest(page)
  await openTab(page, 'account')
  await page.getByTestId('account-reset-cache').click()
  await expect(page.getByTestId('dialog')).toContainText('Clear Cache?')

  await tapPushedLink(page, services, await makeLink(services, 'chapter', john3))
  await expect(page.getByTestId('dialog')).toBeHidden()
  await expect
    .poll(lastRoute)
    .toEqual({ current: 'CHAPTER_DETAIL', params: { title: 'John 3', verse: 16 } })
  await pressBrowserBack(page)
  await expectScreen(page, 'My Bible')

  await tapPushedLink(page, services, await makeLink(services, 'chapter', john3))
  await expect.poll(lastRoute).toMatchObject({ current: 'CHAPTER_DETAIL' })
  const menu = page.getByTestId('mini-player-bottom-menu')
  await page.getByRole('button', { name: 'More...' }).click()
  await expect(menu).toBeVisible()
  await tapPushedLink(page, services, await makeLink(services, 'language', spanish))
  await expect(menu).toBeHidden()
  await expectScreen(page, 'Español')
  const german = { language: { id: 1, iso: 'deu', name: 'German', autonym: 'Deutsch' } }
  await tapPushedLink(page, services, await makeLink(services, 'language', german))
  await expectScreen(page, 'Deutsch')

  await pressBrowserBack(page)
  await expectScreen(page, 'Discover')
  await openTab(page, 'bible')
  await openTab(page, 'discover')
  await expectScreen(page, 'Discover')
  await pressBrowserBack(page)
  await expect(page).toHaveURL('about:blank')
})

async function createBehindLink(page: Page, services: Switches) {
  await signIn(page)
  await openPlaylists(page)
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByTestId('playlist-name').fill('Songs')
  await services.addRule({ method: 'POST', path: '*/playlists', delay_ms: 2000 })
  const created = page.waitForResponse(
    (response) => response.request().method() === 'POST' && response.url().includes('/playlists'),
  )
  await page.getByTestId('saveButton').click()
  await tapPushedLink(page, services, await makeLink(services, 'language', spanish))
  await expectScreen(page, 'Español')
  await created
  await pressBrowserBack(page)
}

test('a playlist that is created behind a link opens once the user is back', async ({
  page,
  services,
}) => {
  await createBehindLink(page, services)
  await page.getByTestId('tab-library').click()
  await expectScreen(page, 'Songs')
})

test('the editor of a playlist that was created behind a link is not back after a sign-in', async ({
  page,
  services,
}) => {
  await createBehindLink(page, services)
  await signOut(page)
  await signIn(page)
  await expectScreen(page, 'Discover')
})
