/*
 * Walks through the app's screens and runs axe on each, failing on serious or critical findings.
 * The tests navigate with the shared steps and call audit at each stop, which waits for the screen
 * to settle before it searches. The landing, menu and dialog tests run once in the starting theme,
 * the rest once per theme.
 */
import type { Page } from '@playwright/test'
import axe from 'axe-core'
import { openAccountForm } from './support/accountSteps'
import { pickerCell } from './support/bibleSteps'
import { waitForDiscover } from './support/discoverSteps'
import { openFinder } from './support/finderSteps'
import { listRow } from './support/listSteps'
import { openPlan } from './support/planSteps'
import { openPlaylist } from './support/playlistSteps'
import { john3, openReader, verse } from './support/readerSteps'
import { expectScreen, openTab, pressBrowserBack, signIn, waitForSlide } from './support/steps'
import { expect, test } from './support/test'

// Each audit takes seconds.
test.slow()

/**
 * Playwright applies exact to strings and ignores it for regular expressions, so a pattern can
 * match just the start of a name.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true })

/** The brand's buttons are white on orange, which is less contrast than axe asks for. */
const isBrandContrast = ({ any }: axe.NodeResult) =>
  any.some(
    ({ id, data }) =>
      id === 'color-contrast' && (data as { bgColor: string }).bgColor === '#f89920',
  )

/**
 * Gives one string for each offending element, with the rule and its HTML, so that a failed
 * expectation names the culprit.
 */
async function findViolations(page: Page) {
  // axe joins the texts of adjacent blocks into one word, which then matches no label.
  await page.evaluate(() =>
    document.querySelectorAll('[aria-label] div[dir]').forEach((text) => text.after(' ')),
  )
  // Defines the global axe in the page. A navigation discards it, so it is loaded for each search.
  await page.evaluate(axe.source)
  // Passed as a string because axe exists in the page and not in this module's scope; evaluate
  // waits for the promise it yields.
  const { violations } = await page.evaluate<axe.AxeResults>(
    "axe.run({ resultTypes: ['violations'] })",
  )
  // Brand contrast is dropped per element, so another element that breaks the same rule is still
  // reported.
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes.filter((node) => !isBrandContrast(node)).map(({ html }) => `${id}: ${html}`),
    )
}

/** Expects that axe finds nothing serious or critical once the screen has loaded. */
async function audit(page: Page, message: string) {
  // During a slide, parts of two screens can be on the page at once.
  await waitForSlide(page)
  // Loaders that are mounted but hidden do not count, or the wait might never end.
  const loaders = page.getByTestId(/loader|loading-indicator/).filter({ visible: true })
  await expect(loaders).toHaveCount(0)
  // Searches again until nothing is found or the time runs out, so a finding that passes by itself
  // does not fail the test.
  await expect.poll(() => findViolations(page), { message }).toEqual([])
}

async function goBack(page: Page) {
  await pressBrowserBack(page)
  await waitForSlide(page)
}

test('the landing screen and the sign-in form', async ({ page }) => {
  await page.goto('/')
  await page.getByTestId('loginButton').waitFor()
  await audit(page, 'landing')
  await page.getByTestId('loginButton').click()
  await page.getByTestId('login-signup').click()
  await audit(page, 'sign-in')
})

test('a menu, the editor that it opens, and a question', async ({ page }) => {
  await signIn(page)
  await openPlaylist(page, 'Zeta')
  await button(page, 'More...').click()
  await audit(page, 'menu')
  await button(page, 'Edit').click()
  await expectScreen(page, 'Edit Playlist')
  await audit(page, 'playlist editor')
  // Loading the app afresh leaves the editor without stepping back through the screens behind it.
  await page.goto('/')
  await openTab(page, 'account')
  await page.getByTestId('account-reset-cache').click()
  await page.getByTestId('dialog').waitFor()
  await audit(page, 'question')
})

// Two themes and three tests make six runs.
for (const theme of ['dark', 'light']) {
  test.describe(`in the ${theme} theme`, () => {
    test.beforeEach(async ({ page }) => {
      await signIn(page)
      await openTab(page, 'account')
      // setChecked clicks only if the switch is not yet in the wanted state, so the starting theme
      // does not matter.
      await page.getByRole('switch', { name: 'Enable Light Mode' }).setChecked(theme === 'light')
    })

    test('Account and Discover', async ({ page, services }) => {
      await audit(page, 'account')
      await openAccountForm(page)
      await audit(page, 'account form')
      await goBack(page)
      await openTab(page, 'discover')
      await waitForDiscover(page)
      await audit(page, 'discover')
      await openFinder(page)
      await audit(page, 'finder')
      // The film is reached by its link, with no steps back from the finder.
      await page.goto(`${services.url}/l/gospel-films`)
      await button(page, /^Mark 1:1-15/).waitFor()
      await audit(page, 'film')
    })

    test('the Bible tab and the reader', async ({ page, services }) => {
      await openTab(page, 'bible')
      await page.getByTestId('book-JHN').waitFor()
      await audit(page, 'books')
      await page.getByTestId('book-JHN').click()
      await pickerCell(page, 'chapterList', 3).waitFor()
      await audit(page, 'chapters')
      await openReader(page, services, john3)
      // Selecting a verse brings its menu into the audit; the second press below clears the
      // selection before the settings are opened.
      await verse(page, 2).click()
      await audit(page, 'reader')
      await verse(page, 2).click()
      await button(page, 'Settings').click()
      await expectScreen(page, 'Settings')
      await audit(page, 'reader settings')
    })

    test('the Library', async ({ page }) => {
      await openTab(page, 'library')
      await audit(page, 'library')
      // Each name is part of a test ID and also the audit's message, so a failure tells which list
      // it was.
      for (const list of ['notes', 'bookmarks', 'highlights', 'downloads', 'plans', 'playlists']) {
        await page.getByTestId(`library-${list}`).click()
        await button(page, 'Back').waitFor()
        await audit(page, list)
        // This list goes one level deeper, to a playlist, and so needs two steps back: one to the
        // list and one to the Library.
        if (list === 'playlists') {
          await listRow(page, 'Zeta').click()
          await expectScreen(page, 'Zeta')
          await audit(page, 'playlist')
          await goBack(page)
        }
        await goBack(page)
      }
      await openPlan(page, 'Love in two days')
      await audit(page, 'plan')
    })
  })
}
