import { expect, type Locator, type Page } from '@playwright/test'

const button = (page: Page, name: RegExp) => page.getByRole('button', { name })

export async function drag(page: Page, name: RegExp | Locator, by: { x: number; y: number }) {
  const row = name instanceof RegExp ? button(page, name) : name
  await row.hover()
  const box = await row.boundingBox()
  const [x, y] = [300, (box?.y ?? 0) + 30]
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + by.x, y + by.y, { steps: 10 })
  await page.mouse.up()
}

export async function deleteRow(page: Page, name: RegExp | Locator) {
  const action = page.getByTestId('swipe-action-delete')
  // A list takes no swipe while its last change is being saved.
  await expect(async () => {
    await drag(page, name, { x: -150, y: 0 })
    await expect(action).toBeVisible({ timeout: 3000 })
  }).toPass()
  await action.click()
}

export async function scrollTo(page: Page, name: RegExp) {
  await page.mouse.move(200, 500)
  await expect(async () => {
    await page.mouse.wheel(0, 600)
    await expect(button(page, name)).toBeInViewport({ timeout: 200 })
  }).toPass({ intervals: [50] })
}

/** Lifts a row of a reorderable list with a long press, and drops it `by` points lower. */
export async function moveRow(page: Page, name: RegExp | Locator, by: number) {
  const row = name instanceof RegExp ? button(page, name) : name
  await row.hover()
  const box = await row.boundingBox()
  const y = (box?.y ?? 0) + 20
  await page.mouse.move(200, y)
  await page.mouse.down()
  // The length of the press is the gesture itself.
  await page.waitForTimeout(600)
  await page.mouse.move(200, y + by, { steps: 20 })
  await page.mouse.up()
}
