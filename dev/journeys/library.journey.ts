import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { requestBook } from './support/downloadSteps'
import { deleteRow, drag, scrollTo, waitForSinglePress } from './support/listSteps'
import { openPlaylists } from './support/playlistSteps'
import { verse } from './support/readerSteps'
import {
  enterAsGuest,
  expectScreen,
  openTab,
  sentEvents,
  signIn,
  whenRequestEnds,
} from './support/steps'
import { expect, test } from './support/test'

const titles = { notes: 'My Notes', bookmarks: 'My Bookmarks', highlights: 'My Highlights' }

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const rows = (page: Page) => page.getByTestId('list-item')
const search = (page: Page, text: string) => page.getByTestId('searchText').fill(text)

/** The keyboard must stay for another text. */
async function clearSearch(page: Page) {
  await search(page, '')
  await expect(page.getByTestId('searchText')).toBeFocused()
}

async function openList(page: Page, kind: keyof typeof titles) {
  await openTab(page, 'library')
  await page.getByTestId(`library-${kind}`).click()
  await expectScreen(page, titles[kind])
  await expect(page.getByTestId(`${kind}-list`)).toBeInViewport({ ratio: 0.999 })
}

async function goBack(page: Page, to: string) {
  await button(page, 'Back').click()
  await expectScreen(page, to)
}

const deletions = async (services: Switches) =>
  (await services.requests('/users/'))
    .filter(({ method }) => method === 'DELETE')
    .map(({ path }) => path.split('/').slice(-2).join('/'))

test('notes are paged and searched, and an edited one is found again', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openList(page, 'notes')
  await scrollTo(page, /Read again at Easter/)

  await search(page, 'eden?')
  await expect(page.getByText('No Results Found')).toBeVisible()
  await clearSearch(page)
  await search(page, 'eden')
  await button(page, /El jardín del Edén/).click()
  await page.getByTestId('note-options').click()
  await button(page, 'Edit Note').click()
  await page.getByTestId('note-text').fill('East of Eden')
  await page.getByTestId('note-save').click()
  await expect(page.getByTestId('note-text')).toHaveCount(0)
  await expect(page.getByTestId('note-detail')).toContainText('East of Eden')
  await goBack(page, 'My Notes')
  await expect(button(page, /East of Eden/)).toBeVisible()

  await search(page, 'Psalms 104')
  await button(page, /Sample note 4$/).click()
  await expect(page.getByTestId('note-detail')).toContainText('March 20, 2024')
  await expect
    .poll(() => sentEvents(services, 'pageView'))
    .toContainEqual(expect.objectContaining({ screen: 'NOTES_DETAILS', id: expect.any(String) }))
  await expect(page.getByTestId('go-to-chapter')).toHaveCount(0)
  await goBack(page, 'My Notes')
  await goBack(page, 'My Library')

  await page.getByTestId('library-search').click()
  await page.getByRole('textbox').fill('east of')
  await page.keyboard.press('Enter')
  await button(page, /East of Eden/).click()
  await page.getByTestId('go-to-chapter').click()
  await expect(verse(page, 8).getByTestId('verse-note')).toBeVisible()
})

test('highlights are narrowed, and undo takes back the second of two deletions', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openList(page, 'highlights')
  await page.getByRole('checkbox', { name: 'Green' }).click()
  await expect(rows(page)).toHaveText([/Matthew 5:9/, /John 3:30/])
  await page.getByRole('checkbox', { name: 'Green' }).click()
  await search(page, 'shepherd')
  await page.keyboard.press('Enter')
  await expect(rows(page)).toHaveText([/Psalms 23:1/])
  await search(page, 'merciful')
  await expect(rows(page)).toHaveText([/Matthew 5:7/])

  await clearSearch(page)
  await search(page, 'John')
  await deleteRow(page, /^John 3:16/)
  await deleteRow(page, /^John 3:30/)
  await button(page, 'Undo').click()
  await expect.poll(() => deletions(services)).toEqual(['highlights/501'])
  await expect(button(page, /^John 3:16/)).toBeHidden()
  await waitForSinglePress(page)
  await button(page, /^John 3:30/).click()
  await expect(verse(page, 3)).not.toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')
  await expect(verse(page, 16)).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')
  expect(await deletions(services)).toEqual(['highlights/501'])
})

test('a double press on the bin opens no note, and a swiped row closes when one leaves', async ({
  page,
}) => {
  await signIn(page)
  await openList(page, 'notes')
  await drag(page, rows(page).first(), { x: -150, y: 0 })
  await page.getByTestId('swipe-action-delete').dblclick()
  await expect(button(page, 'Undo')).toBeVisible()
  await expect(page.getByTestId('notes-list')).toBeInViewport({ ratio: 0.999 })

  await drag(page, rows(page).first(), { x: -150, y: 0 })
  await waitForSinglePress(page)
  await rows(page).nth(1).click()
  await expect(page.getByTestId('note-detail')).toBeVisible()
  await goBack(page, 'My Notes')
  await expect(page.getByTestId('swipe-action-delete')).toHaveCount(0)
})

test('a slow deletion stays hidden through a refresh, and a refused one returns', async ({
  page,
  services,
}) => {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(/bookmarks\/\d+/, (route) => released.then(() => route.fallback()))
  await services.addRule({ path: '*/bookmarks/12', method: 'DELETE', status: 500 })
  await signIn(page)
  await openList(page, 'bookmarks')
  await deleteRow(page, /^John 3:16/)
  await deleteRow(page, /^John 3:5/)
  await expect(page.getByTestId('bookmarks-snackbar')).toBeHidden()

  await Promise.all([
    page.waitForResponse(/bookmarks\?/),
    drag(page, /^Proverbs 1:1/, { x: 0, y: 200 }),
  ])
  await expect(page.getByTestId('refresh-indicator')).toBeHidden()
  await expect(button(page, /^John/)).toHaveCount(0)

  release()
  await button(page, 'OK').click()
  await expect(button(page, /^John/)).toHaveText([/John 3:5/])
  await scrollTo(page, /^Proverbs 29:1/)
  await goBack(page, 'My Library')
  expect((await deletions(services)).sort()).toEqual(['bookmarks/11', 'bookmarks/12'])
})

test('everything is there offline after a restart, and while the service is down', async ({
  page,
  device,
  services,
}) => {
  const lastPages = [/notes\?.*page=3/, /bookmarks\?.*page=3/, /highlights\?.*page=2/]
  const fetched = lastPages.map((url) => whenRequestEnds(page, url))
  await signIn(page)
  await Promise.all(fetched)
  await openTab(page, 'library')
  await device.goOffline()
  await page.reload()

  await openList(page, 'bookmarks')
  await deleteRow(page, /^John 3:16/)
  await expect(page.getByTestId('dialog')).toContainText('No Network Connection')
  await button(page, 'OK').click()
  await expect(page.getByTestId('dialog')).toHaveCount(0)
  await scrollTo(page, /^Proverbs 29:1/)
  await goBack(page, 'My Library')

  await openList(page, 'highlights')
  await page.getByRole('checkbox', { name: 'Green' }).click()
  await expect(rows(page)).toHaveCount(2)
  await goBack(page, 'My Library')

  await openList(page, 'notes')
  await search(page, 'Easter')
  await button(page, /Read again at Easter/).click()
  await expect(page.getByTestId('note-detail')).toContainText('For God so loved')
  await goBack(page, 'My Notes')
  await goBack(page, 'My Library')

  await services.addRule({ path: '*/bookmarks', drop: true, times: 0 })
  await device.goOnline()
  await openList(page, 'bookmarks')
  await expect(button(page, /^John 3:16/)).toBeVisible()
  await scrollTo(page, /^Proverbs 29:1/)
  const failed = whenRequestEnds(page, /bookmarks\?/)
  await button(page, 'Try again').click()
  await failed
  await expect(button(page, 'Try again')).toBeVisible()
  await expect(button(page, /^Proverbs 29:1/)).toBeInViewport()
})

test('a failed load is not taken for a user who has none', async ({ page, services }) => {
  await services.addRule({ path: '*/notes', status: 503, times: 0 })
  await signIn(page, 'ben')
  await openList(page, 'notes')
  await expect(button(page, 'Try again')).toBeVisible()
  await expect(page.getByText('No Notes')).toHaveCount(0)

  await services.clearRules()
  await button(page, 'Try again').click()
  await expect(page.getByText('No Notes')).toBeVisible()
  await button(page, 'Go to Bible').click()
  await expect(page.getByTestId('my-bible-tabs')).toBeVisible()
})

test('a guest finds their downloads, and is asked to sign in for the rest', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await requestBook(page, 'Jude')
  await openTab(page, 'library')
  await expect(page.getByTestId('empty-list-login')).toBeVisible()
  await expect(page.getByTestId('library-notes')).toHaveCount(0)
  await page.getByTestId('library-downloads').click()
  await expectScreen(page, 'My Downloads')
  await expect(rows(page)).toHaveCount(1)
  expect(await services.requests('/notes')).toEqual([])
})

test('what is deleted right before a reload stays deleted', async ({ page, services }) => {
  await services.addRule({ path: '*/notes/*', method: 'DELETE', status: 503, times: 0 })
  await signIn(page)
  await openList(page, 'notes')
  await deleteRow(page, /Sample note 40/)
  await page.reload()
  await openList(page, 'notes')
  await expect(button(page, /Sample note 39/)).toBeVisible()
  await expect(button(page, /Sample note 40/)).toBeHidden()

  await goBack(page, 'My Library')
  await openPlaylists(page)
  await deleteRow(page, /^Empty/)
  await page.reload()
  await openPlaylists(page)
  await expect(button(page, /^Zeta/)).toBeVisible()
  await expect(button(page, /^Empty/)).toBeHidden()
})
