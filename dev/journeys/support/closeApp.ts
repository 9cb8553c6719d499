import type { Page } from '@playwright/test'
import type { RootState } from '@/store/rootState'
import type { Device } from './device'
import { readTree } from './storedState'

export const ROOT_TREE = 'persist:root'

/** Runs in the page: the writes of a closing app that may not have reached the database. */
function takeUnsaved() {
  const keys = Object.keys(localStorage).filter((key) => key.startsWith('unsaved:'))
  return keys.map((key) => {
    const value = (localStorage.getItem(key) ?? '').replace(/^\d+:/, '')
    localStorage.removeItem(key)
    return { key: key.replace('unsaved:', ''), value }
  })
}

/** Leaves the app and returns its stored state. A running app would overwrite any changes to it. */
export async function closeApp(page: Page, device: Device) {
  await page.route('/closed', (route) => route.fulfill({ contentType: 'text/html', body: '' }))
  await page.goto('/closed')
  for (const { key, value } of await page.evaluate(takeUnsaved))
    await device.writeStored(key, value)
  const tree = await readTree(device, ROOT_TREE)
  if (!tree.session) {
    throw new Error('The app has stored nothing yet: sign in or enter as a guest first.')
  }
  return tree as unknown as Pick<RootState, 'downloads'> & { queue: object; settings: object }
}
