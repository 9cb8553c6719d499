/*
 * Searches the Bible and the user's library the way a user would and checks which rows appear,
 * what is requested and what survives a failure or a restart. Most tests sign in or enter as a
 * guest, open one of the two search screens with openSearch, submit with searchFor and then look
 * for rows by the start of their accessible name. Rows further down are reached with scrollTo,
 * which also makes the list load more. Where order matters, the requests recorded by the services
 * are compared or a response is held back.
 */
import type { Page } from '@playwright/test'
import { chooseBible } from './support/bibleSteps'
import {
  enterAsGuest,
  expectScreen,
  openTab,
  pressBrowserBack,
  signIn,
  whenRequestEnds,
} from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const TEXT_SEARCH = '/hlx/api/search'

const field = (page: Page) => page.getByRole('textbox', { name: 'Search...' })
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const chip = (page: Page, name: string) => page.getByRole('radio', { name })
/**
 * Limited to the search screen, so that loaders elsewhere in the page do not count.
 */
const skeleton = (page: Page) => page.getByTestId('search-screen').getByTestId('list-item-loader')

async function openSearch(page: Page, tab: 'bible' | 'library') {
  await openTab(page, tab)
  // Waits for the Bible tab's content before pressing its search button. The focus check at the
  // end shows that the user can type at once.
  if (tab === 'bible') await expect(page.getByTestId('my-bible-tabs')).toBeVisible()
  await button(page, tab === 'bible' ? 'Search your Bible' : 'Search your library...').click()
  await expect(field(page)).toBeFocused()
}

async function searchFor(page: Page, text: string) {
  await field(page).fill(text)
  await field(page).press('Enter')
}

/**
 * The mouse must be over the list, since the wheel scrolls what lies under it. A try scrolls 600
 * pixels and gives the row 150 ms to appear; the zero interval starts the next try without a
 * pause, which keeps a long list from taking too long.
 */
async function scrollTo(page: Page, row: RegExp) {
  await page.getByTestId('search-results').hover()
  await expect(async () => {
    await page.mouse.wheel(0, 600)
    await expect(button(page, row)).toBeVisible({ timeout: 150 })
  }).toPass({ intervals: [0] })
}

const expectVerseInReader = (page: Page, text: string) =>
  expect(page.getByTestId('verse').filter({ hasText: text })).toBeInViewport()

test('a reference, words and a book name lead to scripture', async ({ page }) => {
  await enterAsGuest(page)
  await openSearch(page, 'bible')
  await expectScreen(page, 'Search your Bible')

  // The spaces and the small letter must not matter. The anchored pattern below excludes a row for
  // 1 John 3:30.
  await searchFor(page, ' john 3:30 ')
  await expectScreen(page, '1 Result')
  await button(page, /^John 3:30,/).click()
  await expectVerseInReader(page, 'He must increase')
  await pressBrowserBack(page)

  await searchFor(page, 'still waters')
  await button(page, /^Psalms 23:2,/).click()
  await expectVerseInReader(page, 'still waters')
  await pressBrowserBack(page)

  await searchFor(page, 'smartphone')
  await expectScreen(page, 'No Results Found')
  await button(page, 'Clear text').click()
  await expectScreen(page, 'Search your Bible')

  await searchFor(page, 'ruth')
  await button(page, 'Ruth, Book').click()
  // Ruth has four chapters, so the count shows that the right book was opened.
  await expect(page.getByTestId('chapterList').getByRole('button')).toHaveCount(4)
})

test('a chip searches the shown text, and the next page continues it', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await openSearch(page, 'bible')
  await searchFor(page, 'shepherd')
  await expect(button(page, /^Genesis .*shepherd/)).not.toHaveCount(0)

  // The text is filled in but not submitted; pressing the chip must search for it and not for the
  // earlier word.
  await field(page).fill('hope')
  await chip(page, 'New Testament').click()
  await expect(button(page, /^Matthew 12:21,/)).toBeVisible()
  // Pressing the chosen chip again must change nothing. A repeated search would appear below as a
  // second request for page 1 where page 2 is expected.
  await chip(page, 'New Testament').click()
  await scrollTo(page, /^1 Corinthians 13:13,/)

  const requested = (await services.requests(TEXT_SEARCH)).map(({ query }) => query)
  // The filter is sent as a comma-separated list of books running from MAT to REV.
  const inNewTestament = { query: 'hope', book_id: expect.stringMatching(/^MAT,.*,REV$/) }
  expect(requested.slice(0, 3)).toMatchObject([
    { query: 'shepherd', page: '1' },
    { ...inNewTestament, page: '1' },
    { ...inNewTestament, page: '2' },
  ])
  expect(requested[0]).not.toHaveProperty('book_id')

  // The new results must start at the top, although the list had been scrolled down to 1
  // Corinthians.
  await chip(page, 'View All').click()
  await expect(button(page, /^Ruth 1:12,/)).toBeInViewport()
})

test('submitted texts are kept over a restart, but a new visit starts empty', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  await openSearch(page, 'bible')
  for (const text of ['hope', ' ESV ']) await searchFor(page, text)
  // The field shows the text without the spaces it was submitted with.
  await expect(field(page)).toHaveValue('ESV')

  await page.reload()
  await openSearch(page, 'bible')
  await expectScreen(page, 'Search your Bible')
  await searchFor(page, 'love')
  await expectSaved(device, '"recentSearches":["love","lumoras","hope"]')
})

test('a stale response is dropped, and a failed search can be retried', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await openSearch(page, 'bible')

  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  // Holds the answer for one word only, so the later search for a reference can finish first.
  await page.route(/query=love/, (route) => released.then(() => route.fallback()))
  await searchFor(page, 'love')
  await expect(skeleton(page)).toBeVisible()
  await searchFor(page, 'John 3:16')
  await expectScreen(page, '1 Result')
  // Listening begins before the release, or the end of the request could be missed.
  const late = whenRequestEnds(page, '=love')
  release()
  await late
  // Typing without submitting must leave the results alone. The single result also shows that the
  // late answer for love did not replace it.
  await field(page).fill('hope')
  await expectScreen(page, '1 Result')

  // No clearRules follows, so the retry relies on this rule having been used up by the failed
  // search.
  await services.addRule({ path: TEXT_SEARCH, method: 'GET', status: 503 })
  await field(page).press('Enter')
  await button(page, 'Try again').click()
  await expect(button(page, /^Ruth 1:12,/)).toBeVisible()
})

test('results that a failure cut short say so, and can be completed', async ({
  page,
  services,
}) => {
  await signIn(page, 'ann')
  await openSearch(page, 'library')
  // With the service failing, the row can come only from the user's local records, and the retry
  // button tells that the list is incomplete.
  await services.addRule({ path: '/society/api/search/library', method: 'GET', status: 404 })
  await searchFor(page, 'John 3:30')
  await expect(button(page, /^John 3:30/)).toBeVisible()
  await button(page, 'Try again').click()
  await expect(button(page, /^John 3:30/)).toBeVisible()
  await expect(button(page, 'Try again')).toBeHidden()
  await pressBrowserBack(page)
  // The library's results must be gone first, since the next search looks for a list with the same
  // test id.
  await expect(page.getByTestId('search-results')).toHaveCount(0)

  await openSearch(page, 'bible')
  await searchFor(page, 'love')
  // The first page has to arrive before the rule is added, so that the failure hits the
  // continuation.
  await expect(button(page, /^Genesis/).first()).toBeVisible()
  await services.addRule({ path: TEXT_SEARCH, method: 'GET', status: 404, times: 0 })
  await scrollTo(page, /^Try again$/)
  await services.clearRules()
  // Empties the record so that its first entry is the retry. That must ask for page 2; page 1
  // would mean that the search had started over. Until something is sent the query is undefined,
  // and the poll goes on.
  await services.clearRequests()
  await button(page, 'Try again').click()
  await expect(button(page, 'Try again')).toBeHidden()
  await expect
    .poll(async () => (await services.requests(TEXT_SEARCH))[0]?.query)
    .toMatchObject({ page: '2' })
})

test('a typed accent finds its book and its word', async ({ page }) => {
  await enterAsGuest(page)
  // The Spanish book names come with this Bible, so it must be chosen before searching for them.
  await chooseBible(page, 'Reina')
  await openSearch(page, 'bible')
  await searchFor(page, 'Génesis')
  await expect(button(page, 'Génesis, Book')).toBeVisible()
  await searchFor(page, 'corazón')
  await expect(button(page, /^Génesis 6:5,.*corazón/)).toBeVisible()
})

test('a search is hidden while offline, and comes back with the connection', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  await openSearch(page, 'bible')
  await searchFor(page, 'Nicodemus')
  await expectScreen(page, '5 Results')

  await device.goOffline()
  await expectScreen(page, 'No Network Connection')
  await expect(field(page)).toBeHidden()
  await expect(chip(page, 'New Testament')).toBeHidden()

  // The same count returns without a new submission, so the search was hidden and not discarded.
  await device.goOnline()
  await expectScreen(page, '5 Results')
})

test('a signed-in user finds their own records in the library', async ({ page, device }) => {
  await signIn(page, 'ann')
  await openSearch(page, 'library')
  await expectScreen(page, 'Find Your Content')

  // Only the local list matches a highlight by its reference; the service also matches its text.
  await searchFor(page, 'John 3:30')
  // A count of one also fails when the same highlight is listed twice, once from the device and
  // once from the service.
  await expect(button(page, /^John 3:30/)).toHaveCount(1)
  await searchFor(page, 'must increase')
  await expect(button(page, /^John 3:30/)).toHaveCount(1)
  await button(page, /^John 3:30/).click()
  await expectVerseInReader(page, 'He must increase')
  await pressBrowserBack(page)

  await searchFor(page, 'sample note')
  await expect(button(page, /Sample note/)).toHaveCount(6)
  await button(page, /^\+ \d+ More$/).click()
  // This note names no Bible.
  await scrollTo(page, /^Psalms 104:1, Sample note 4$/)

  await searchFor(page, 'Edén')
  await button(page, /El jardín del Edén/).click()
  await expect(page.getByTestId('note-detail')).toBeVisible()
  await pressBrowserBack(page)

  await searchFor(page, 'love')
  for (const found of [/^Alpha of love/i, /^Love in two days/]) {
    await button(page, found).click()
    // Checks the viewport rather than presence, because a covered screen may remain in the page.
    // On return the row must still be in view, so neither the results nor the scroll position may
    // be lost.
    await expect(page.getByTestId('search-screen')).not.toBeInViewport()
    await pressBrowserBack(page)
    await expect(button(page, found)).toBeInViewport()
  }
  await device.goOffline()
  await expectScreen(page, 'No Network Connection')
})
