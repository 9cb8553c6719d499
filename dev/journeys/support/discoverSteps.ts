import { expect, type Page } from '@playwright/test'

/** Waits until every section of the Discover home has loaded or failed. */
export async function waitForDiscover(page: Page) {
  const home = page.getByTestId('discover-screen')
  await expect(home.getByTestId('share-card')).toBeVisible()
  await expect(home.getByTestId('loading-indicator')).toHaveCount(0)
}
