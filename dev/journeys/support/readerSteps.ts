import { expect, type Page } from '@playwright/test'
import type { AppSettings } from '@/store/shared/settingsSlice'
import type { Switches } from '@dev/testing/switches'
import { closeApp, ROOT_TREE } from './closeApp'
import type { Device } from './device'
import { makeLink, waitForSlide } from './steps'

interface Place {
  bibleId: string
  bookId: string
  chapter: number
  verse?: number
}

export const john3: Place = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }

/** Starts the app by a link to the place, and waits until the reader has slid in. */
export async function openReader(page: Page, services: Switches, place: Place) {
  await page.goto(await makeLink(services, 'chapter', place))
  // A first start also loads the app and chooses a Bible, which outlasts an assertion's time.
  await page.getByTestId('chapter-detail').waitFor({ state: 'attached' })
  await expect(page.getByTestId('chapter-detail')).toBeInViewport({ ratio: 0.999 })
  await waitForSlide(page)
}

/** Closes the app and changes its stored settings. */
export async function storeSettings(page: Page, device: Device, settings: Partial<AppSettings>) {
  const tree = await closeApp(page, device)
  tree.settings = { ...tree.settings, ...settings }
  await device.writeStored(ROOT_TREE, JSON.stringify(tree))
}

/** Of plain text; formatted text may divide a verse. */
export const verse = (page: Page, number: number) => page.getByTestId('verse').nth(number - 1)

/** Drags a finger across the middle of the screen. */
export async function swipe(page: Page, fromX: number, toX: number) {
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })

  await waitForSlide(page)
  await touch('touchStart', fromX)
  for (let step = 1; step <= 20; step++) {
    await touch('touchMove', fromX + ((toX - fromX) * step) / 20)
  }
  await touch('touchEnd')
  await session.detach()
}
