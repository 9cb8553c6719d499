import type { Page } from '@playwright/test'
import type { Device } from './device'

export const ROOT_TREE = 'persist:root'

/** Leaves the app and returns its stored state. A running app would overwrite any changes to it. */
export async function closeApp(page: Page, device: Device) {
  await page.route('/closed', (route) => route.fulfill({ contentType: 'text/html', body: '' }))
  await page.goto('/closed')
  const unsaved = await page.evaluate((key) => {
    const copy = localStorage.getItem(key)
    localStorage.removeItem(key)
    return copy
  }, `unsaved:${ROOT_TREE}`)
  const tree = unsaved ?? (await device.readStored(ROOT_TREE))
  if (!tree) throw new Error('The app has stored nothing yet: sign in or enter as a guest first.')
  return JSON.parse(tree) as { downloads: string; queue: string; settings: object }
}
