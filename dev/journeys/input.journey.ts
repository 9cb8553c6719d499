import type { Locator, Page } from '@playwright/test'
import { pickerCell } from './support/bibleSteps'
import { askService } from './support/planSteps'
import { john3, openReader, verse } from './support/readerSteps'
import { enterAsGuest, makeLink, openTab, signIn, waitForSlide } from './support/steps'
import { expect, test } from './support/test'

test('a press on a screen that is still sliding in does nothing', async ({ page }) => {
  await enterAsGuest(page)
  await openTab(page, 'bible')
  // In the page, because a second click from outside may come late on a busy machine.
  const pressedWhileSliding = page.evaluate(
    () =>
      new Promise<boolean>(function watch(resolve) {
        const grid = document.querySelector('[data-testid=chapterList]')
        const cell = grid?.querySelector('[role=button]')?.getBoundingClientRect()
        if (!grid || !cell || cell.right > innerWidth) {
          return void requestAnimationFrame(() => watch(resolve))
        }
        const target = document.elementFromPoint(cell.x + cell.width / 2, cell.y + cell.height / 2)
        resolve(grid.getBoundingClientRect().x > 20 && grid.contains(target))
      }),
  )
  await page.getByTestId('book-MAT').click()
  expect(await pressedWhileSliding).toBe(false)

  await pickerCell(page, 'chapterList', 2).click()
  await expect(page.getByTestId('verse-list')).toBeVisible()
})

async function expectOnlyShownControls(page: Page) {
  for (let press = 0; press < 12; press++) {
    await page.keyboard.press('Shift+Tab')
    await expect(page.locator('[aria-hidden=true] :focus')).toHaveCount(0, { timeout: 1 })
  }
}

test('the keyboard stays out of hidden tabs and covered screens', async ({ page }) => {
  await signIn(page)
  await openTab(page, 'account')
  await page.getByTestId('account-chapter-settings').press('Enter')
  await expect(page.locator(':focus').getByRole('switch').first()).toBeVisible()
  await expectOnlyShownControls(page)

  await page.getByRole('button', { name: 'Back' }).press('Enter')
  await expect(page.getByTestId('account-chapter-settings')).toBeFocused()
  await waitForSlide(page)
  await page.getByTestId('allow-verse-selector').press('Space')
  await expect(page.getByTestId('allow-verse-selector')).not.toBeChecked()

  await openTab(page, 'bible')
  await expect(page.getByTestId('book-MAT')).toBeVisible()
  await page.getByTestId('my-bible-select').focus()
  await expectOnlyShownControls(page)
})

test('a double click selects no text on the next screen, and Escape closes the verse menu', async ({
  page,
  services,
}) => {
  await openReader(page, services, john3)
  await verse(page, 2).click()
  await expect(page.getByTestId('tooltipContainer')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByTestId('tooltipContainer')).toHaveCount(0)

  await page.getByTestId('reader-title').dblclick()
  await expect(page.getByTestId('chapterList')).toBeVisible()
  expect(await page.evaluate(() => String(getSelection()))).toBe('')
})

test('a menu opens with the focus on its first entry', async ({ page, services }) => {
  await openReader(page, services, john3)
  await page.getByRole('button', { name: 'More...' }).press('Enter')
  await expect(page.getByRole('dialog').getByRole('button').first()).toBeFocused()
})

test('a plain mouse moves rows sideways, and no drag presses what it ends on', async ({
  page,
  services,
}) => {
  const { id: planId } = await askService(services, 'POST plans', {
    name: 'Thirty days',
    days: 30,
    suggested_start_date: '2024-03-24',
  })
  const dragBy = async (row: Locator, x: number) => {
    await row.hover()
    const box = await row.boundingBox()
    if (!box) throw new Error('The row is not shown.')
    const [startX, y] = [box.x + box.width / 2, box.y + box.height / 2]
    await page.mouse.down()
    await page.mouse.move(startX + x, y, { steps: 5 })
    await page.mouse.up()
  }

  await signIn(page)
  const card = page.getByTestId('discover-collections').getByRole('button').first()
  await card.scrollIntoViewIfNeeded()
  await dragBy(card, -150)
  await expect(card).not.toBeInViewport({ ratio: 0.7 })

  await page.goto(await makeLink(services, 'plan', { planId }))
  const day = (number: number) => page.getByTestId(`plan-day-${number}`)
  await dragBy(day(3), -150)
  await expect(day(8)).toBeInViewport()
  // The drag may have ended beyond the screen's edge, where a wheel turns nothing.
  await day(8).hover()
  await page.mouse.wheel(0, 3000)
  await expect(day(30)).toBeInViewport()
  await page.mouse.wheel(0, -3000)
  await expect(day(1)).toHaveAttribute('aria-selected', 'true')
  await day(4).click()
  await expect(day(4)).toHaveAttribute('aria-selected', 'true')
})
