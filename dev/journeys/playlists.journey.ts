import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { deleteRow, drag, listRow, moveRow } from './support/listSteps'
import { askService, chooseFromMenu } from './support/planSteps'
import { dismissError, openPlaylist, openPlaylists, openShared } from './support/playlistSteps'
import { john3, openReader } from './support/readerSteps'
import { expectScreen, sendSignInForm, sentEvents, signIn } from './support/steps'
import { expect, test } from './support/test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

const passage = (page: Page, name: string) =>
  page.getByTestId('edit-playlist-list').getByLabel(new RegExp(`^${name}`))

async function expectAbove(page: Page, upper: string, lower: string) {
  const top = async (name: string) => (await passage(page, name).boundingBox())?.y ?? NaN
  await expect.poll(async () => (await top(upper)) < (await top(lower))).toBe(true)
}

async function getBooks(services: Switches, playlistId: number) {
  const { items } = await askService<{ items: { book_id: string }[] }>(
    services,
    `GET playlists/${playlistId}`,
  )
  return items.map((item) => item.book_id)
}

test('a failed addition stays open, and a slow one adds once', async ({ page, services }) => {
  await signIn(page)
  await openReader(page, services, john3)
  await button(page, 'More...').click()
  await button(page, 'Add to Playlist or Plan').click()
  await page.getByTestId('add-to-playlist').click()
  await expect(listRow(page, 'Empty')).toBeVisible()
  await expect(listRow(page, 'Walk')).toBeHidden()

  for (const failure of [{ drop: true }, { status: 500 }]) {
    await services.addRule({ path: '*/item', ...failure })
    await listRow(page, 'Empty').click()
    await dismissError(page)
  }
  await services.addRule({ path: '*/item', delay_ms: 800 })
  await listRow(page, 'Empty').dblclick()
  await expect(page.getByTestId('playlists-list')).toBeHidden()
  expect(await askService(services, 'GET playlists/603')).toMatchObject({
    items: [{ book_id: 'JHN', full_chapter: true }],
  })

  await button(page, 'More...').click()
  await button(page, 'Add to Playlist or Plan').click()
  await page.getByTestId('add-to-playlist').click()
  await askService(services, 'DELETE playlists/603', {})
  await listRow(page, 'Empty').click()
  await expect(page.getByTestId('dialog')).toContainText('Playlist deleted.')
  await page.getByTestId('dialog-confirm').click()
  await expect(listRow(page, 'Empty')).toBeHidden()
})

test("the only own playlist is found behind a page of others'", async ({ page, services }) => {
  const list = (lastPage: number, fields: object) => ({
    last_page: lastPage,
    data: [{ id: 601, name: 'Walk', verses: 1, items: [], following: true, ...fields }],
  })
  await signIn(page)
  // The newest rule is used first.
  const second = list(2, { id: 603, name: 'Empty', user: { id: 1001, name: 'Ann' } })
  await services.addRule({
    path: '*/playlists',
    delay_ms: 500,
    body: { ...second, current_page: 2 },
  })
  await services.addRule({
    path: '*/playlists',
    body: list(2, { user: { id: 1002, name: 'Ben' } }),
  })
  await openReader(page, services, john3)
  await button(page, 'More...').click()
  await button(page, 'Add to Playlist or Plan').click()
  await page.getByTestId('add-to-playlist').click()
  await listRow(page, 'Empty').click()
  await expect(page.getByTestId('playlists-list')).toBeHidden()
  expect(await services.requests('/item')).toMatchObject([{ method: 'POST' }])
})

test('a new playlist needs a name, and opens in place of the editor', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openPlaylists(page)
  await page.getByTestId('add-playlist').click()
  await button(page, 'Save').click()
  await expect(page.getByText("Name can't be blank")).toBeVisible()
  await page.getByTestId('playlist-name').fill('Morning')
  await services.addRule({ method: 'POST', path: '*/playlists', drop: true })
  await button(page, 'Save').click()
  await dismissError(page)
  await button(page, 'Save').click()
  await expect(page.getByText('Your playlist is empty.')).toBeVisible()
  await button(page, 'Back').click()
  await expect(listRow(page, 'Morning')).toHaveCount(1)
})

test('its author edits a shared playlist; failed changes are taken back', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openShared(page, services, 602)
  await expect(page.getByText('Playlist by You')).toBeVisible()
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Playlist')

  await services.addRule({ method: 'PUT', path: '*/playlists/602', drop: true })
  await moveRow(page, passage(page, 'John 1'), 90)
  await dismissError(page)
  await expectAbove(page, 'John 1', 'Romans')
  const moved = page.waitForResponse((response) => response.request().method() === 'PUT')
  await moveRow(page, passage(page, 'John 1'), 90)
  await moved
  await expectAbove(page, 'Romans', 'John 1')

  const addedElsewhere = { fileset_id: 'ENGJXRN2SA', book_id: 'MRK', chapter_start: 1 }
  await askService(services, 'POST playlists/602/item', addedElsewhere)
  await page.getByTestId('playlist-name').fill('Omega')
  await services.addRule({ method: 'PUT', path: '*/playlists/602', status: 500 })
  await button(page, 'Save').click()
  await dismissError(page)
  await deleteRow(page, passage(page, 'Philippians'))
  await expect(page.getByText('2 Items')).toBeVisible()
  await button(page, 'Save').click()
  await expectScreen(page, 'Omega')
  await expect.poll(() => getBooks(services, 602)).toEqual(['ROM', 'JHN', 'MRK'])
})

test('a deleted passage comes back with "Undo", also after another one was moved', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openShared(page, services, 602)
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Playlist')
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/playlists/602?*', (route) => released.then(() => route.fallback()))
  await deleteRow(page, passage(page, 'Philippians'))
  await moveRow(page, passage(page, 'John 1'), 90)
  await expectAbove(page, 'Romans', 'John 1')
  await button(page, 'Undo').click()
  await expect(page.getByText('3 Items')).toBeVisible()
  release()
  await expect.poll(() => getBooks(services, 602)).toEqual(['ROM', 'PHP', 'JHN'])

  // The second does not wait until the first is sent, which is when the editor is left.
  await services.addRule({ path: '*/playlists/602', times: 2, delay_ms: 1000 })
  await deleteRow(page, passage(page, 'Romans'))
  await deleteRow(page, passage(page, 'Philippians'))
  await button(page, 'Back').click()
  await expect.poll(() => getBooks(services, 602)).toEqual(['JHN'])
})

test('a finger drags a passage past the screen of a long playlist', async ({ page, services }) => {
  await signIn(page, 'ben')
  await openShared(page, services, 750)
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Playlist')
  await expect(page.getByTestId('reorderable')).not.toHaveAttribute('aria-busy', 'true')
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 280, y }] : [] })

  const start = ((await passage(page, 'John 1:1,').boundingBox())?.y ?? 0) + 30
  await touch('touchStart', start)
  await expect(page.getByTestId('lifted-row')).toContainText('John 1:1')
  for (let y = start; y < 840; y += 50) await touch('touchMove', y)
  await page.waitForFunction(
    () => (document.querySelector('[data-testid=edit-playlist-list]')?.scrollTop ?? 0) > 3000,
  )
  await touch('touchMove', 400)
  const saved = page.waitForResponse((response) => response.request().method() === 'PUT')
  await touch('touchEnd')

  await saved
  // Chromium may keep no body of a response that the page has read as a stream.
  const stored: object = await askService(services, 'GET playlists/750', undefined, 'ben')
  const { items } = stored as { items: { id: number }[] }
  const ids = items.map(({ id }) => id)
  expect(ids).toHaveLength(200)
  expect(ids.indexOf(Math.min(...ids))).toBeGreaterThan(30)
  await expect(passage(page, 'John 1:1,')).toBeInViewport()
})

test('undo takes back the last deletion; the others are sent, also from offline', async ({
  page,
  services,
  device,
}) => {
  const deletions = async () =>
    (await services.requests('/playlists/'))
      .filter(({ method }) => method === 'DELETE')
      .map(({ path }) => path.split('/').at(-1))
  await signIn(page)
  await openPlaylists(page)
  await page.getByTestId('searchText').fill('Wale')
  await expect(page.getByText('No Results Found')).toBeVisible()
  await page.getByTestId('searchText').fill('')
  await drag(page, /^Walk/, { x: -150, y: 0 })
  await page.getByTestId('swipe-action-unfollow').click()
  await expect(listRow(page, 'Walk')).toBeHidden()

  await device.goOffline()
  await deleteRow(page, /^Empty/)
  await deleteRow(page, /^Zeta/)
  await button(page, 'Undo').click()
  await expect(listRow(page, 'Zeta')).toBeVisible()
  await button(page, 'Back').click()
  await openPlaylists(page)
  await expect(listRow(page, 'Zeta')).toBeVisible()
  await expect(listRow(page, 'Empty')).toBeHidden()
  await device.goOnline()
  await expect.poll(deletions).toEqual(['603'])
})

test('a guest signs in to follow a shared playlist', async ({ page, services }) => {
  await openShared(page, services, 601)
  await expect(page.getByText('Playlist by Ann Lee')).toBeVisible()
  await button(page, 'Follow').click()
  await page.getByTestId('dialog-cancel').click()
  await sendSignInForm(page, 'ben')
  await expectScreen(page, 'alpha of love')

  await services.addRule({ path: '*/follow', drop: true })
  await button(page, 'Follow').click()
  await dismissError(page)
  await button(page, 'Follow').click()
  await expect(button(page, 'Following')).toBeVisible()
  await expect
    .poll(() => sentEvents(services, 'buttonTap'))
    .toContainEqual(expect.objectContaining({ name: 'playlistFollow', id: '601' }))
  await chooseFromMenu(page, 'Share')
  await expect(page.getByText('alpha of love - Playlist by Ann Lee')).toBeVisible()
  await page.goto('/')
  await openPlaylists(page)
  await page.getByPlaceholder('Search your playlists...').fill('lo')
  await expect(listRow(page, 'alpha')).toBeVisible()
  // On the second page.
  await page.getByPlaceholder('Search your playlists...').fill('hundred')
  await expect(listRow(page, 'Two Hundred')).toBeVisible()
})

test("a playlist that fails, is gone or is somebody's draft says so", async ({
  page,
  services,
}) => {
  await services.addRule({ path: '*/playlists/601', drop: true })
  await openShared(page, services, 601)
  await button(page, 'Try again').click()
  await expect(listRow(page, 'John 3')).toBeVisible()
  for (const playlistId of [9999, 702]) {
    await openShared(page, services, playlistId)
    await expect(page.getByText(/^(Playlist deleted|No content available)\.$/)).toBeVisible()
  }
})

test('a playlist is put into a Bible that has half of it, and saved', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openPlaylist(page, 'Chapters')
  await button(page, 'Change Bible or Language').click()
  await page.getByRole('textbox').fill('Reina')
  await services.addRule({ path: '*/translate', drop: true })
  await page.getByRole('button', { name: /Reina/ }).first().click()
  await button(page, 'Try again').click()

  await button(page, 'Save').click()
  await dismissError(page, 'Some content is unavailable.')
  await expect(button(page, 'Save')).toBeHidden()
  await expect
    .poll(() => sentEvents(services, 'buttonTap'))
    .toContainEqual(expect.objectContaining({ name: 'playlistSave' }))
  await expect(page.getByRole('button', { name: /R60/ })).toHaveCount(1)
  await expect(listRow(page, 'Psalms?')).toBeHidden()

  await button(page, 'Back').click()
  await expect(listRow(page, 'Psalms?')).toBeVisible()
  await button(page, 'Back').click()
  await expect(listRow(page, 'Chapters')).toHaveCount(2)
})

test('its passages go into a plan', async ({ page, services }) => {
  await signIn(page)
  await openPlaylist(page, 'Chapters')
  await chooseFromMenu(page, 'Add to Plan')
  await listRow(page, 'One day').click()
  await expect
    .poll(async () =>
      (await askService(services, 'GET plans/57')).days[0]?.playlist.items.slice(-2),
    )
    .toMatchObject([{ book_id: 'JHN', full_chapter: true }, { book_id: 'PSA' }])
})
