// Photographs the running app for the README: `npx tsx dev/art/exportScreenshots.ts`. Needs Chromium.
import fs from 'node:fs'
import path from 'node:path'

import { expect, type Page } from '@playwright/test'

import { waitForDiscover } from '@dev/journeys/support/discoverSteps'
import { look } from '@dev/journeys/support/look'
import { openPlan, startPlan } from '@dev/journeys/support/planSteps'
import { john3, openReader } from '@dev/journeys/support/readerSteps'
import { expectScreen, openTab, signIn } from '@dev/journeys/support/steps'

const folder = path.join(__dirname, '../../docs/screenshots')

async function shoot(page: Page, name: string) {
  // In the corner, the pointer leaves no control in its hovered state.
  await page.mouse.move(0, 0)
  // Images fade in, and lists settle.
  await page.waitForTimeout(1500)
  // Playwright takes the format from the extension, and accepts `quality` for JPEG but not for
  // PNG.
  await page.screenshot({ path: path.join(folder, `${name}.jpg`), quality: 85 })
}

fs.mkdirSync(folder, { recursive: true })

void look(
  async ({ page, services }) => {
    // The pictures share one page and one session, so each step starts from where the one before
    // it ended. The dark mode toggle is pressed after the third picture and therefore affects the
    // last two.
    await signIn(page)
    await waitForDiscover(page)
    await shoot(page, 'discover')

    await page.goto(`${services.url}/l/gospel-films`)
    await page.getByRole('button', { name: /^Mark 1:1-15/ }).waitFor()
    await shoot(page, 'films')

    await openReader(page, services, john3)
    await page.getByTestId('play-button').click()
    // Matches 0:12 to 0:19, so the picture shows a recording well under way. Getting there takes
    // longer than the five seconds that `expect` waits by default.
    await expect(page.getByTestId('elapsed-time')).toHaveText(/0:1[2-9]/, { timeout: 30_000 })
    await shoot(page, 'reader')
    await page.getByTestId('play-button').click()
    await page.getByRole('button', { name: 'Collapse' }).click()

    await openTab(page, 'account')
    await page.getByTestId('dark-mode-toggle').click()
    await openTab(page, 'bible')
    await page.getByTestId('book-MAT').waitFor()
    await shoot(page, 'bible')

    await openPlan(page, 'Love in two days')
    await startPlan(page)
    await expectScreen(page, 'Love in two days - Day 1')
    // The click itself waits for the dialog, for up to 40 seconds. Left open, it would cover the
    // plan in the picture.
    await page.getByTestId('dialog').getByTestId('ok-button').click({ timeout: 40_000 })
    await shoot(page, 'plan')
  },
  { deviceScaleFactor: 1.5 },
)
