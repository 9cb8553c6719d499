import { expect, type Locator, type Page } from '@playwright/test'

const STEPS = 10

const button = (page: Page, name: RegExp) => page.getByRole('button', { name })

/** The row whose first line begins with this word or words. */
export const listRow = (page: Page, name: string) => button(page, new RegExp(`^${name}\\b`, 'i'))

/** A reorderable list takes no gesture while it is loaded or its last change is saved. */
const waitUntilUnlocked = (page: Page) =>
  expect(
    page.locator('[data-testid=reorderable][aria-busy=true]').filter({ visible: true }),
  ).toHaveCount(0)

export async function drag(page: Page, name: RegExp | Locator, by: { x: number; y: number }) {
  const row = name instanceof RegExp ? button(page, name) : name
  await row.hover()
  await waitUntilUnlocked(page)
  const top = (await row.boundingBox())?.y ?? 0
  // Never detached, since that would end the page's emulated loss of the connection.
  const session = await page.context().newCDPSession(page)
  const send = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', step: number) =>
    session.send('Input.dispatchMouseEvent', {
      type,
      x: 300 + (by.x * step) / STEPS,
      y: top + 30 + (by.y * step) / STEPS,
      button: 'left',
      buttons: type === 'mouseReleased' ? 0 : 1,
      clickCount: 1,
    })

  // Sent together: on a busy machine the wait between the two would make it a long press.
  await Promise.all([send('mousePressed', 0), send('mouseMoved', 1)])
  for (let step = 2; step <= STEPS; step++) await send('mouseMoved', step)
  await send('mouseReleased', STEPS)
}

export async function deleteRow(page: Page, name: RegExp | Locator) {
  await drag(page, name, { x: -150, y: 0 })
  await page.getByTestId('swipe-action-delete').click()
}

/** Shortly after a press of a swipe button, a row ignores presses: see `doublePress.ts`. */
export const waitForSinglePress = (page: Page) =>
  page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 400)))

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
  await waitUntilUnlocked(page)
  const box = await row.boundingBox()
  const y = (box?.y ?? 0) + 20
  await page.mouse.move(200, y)
  await page.mouse.down()
  await expect(page.getByTestId('lifted-row')).toBeVisible()
  await page.mouse.move(200, y + by, { steps: 20 })
  await page.mouse.up()
}
