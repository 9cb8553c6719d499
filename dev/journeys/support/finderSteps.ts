import { expect, type Page } from '@playwright/test'

/** Opens the finder from the Discover tab. */
export async function openFinder(page: Page) {
  await page.getByTestId('discover-search').click()
  await expect(page.getByRole('textbox')).toBeInViewport({ ratio: 1 })
}

/** The row of the shown list with this name, which a Bible's abbreviation may precede. */
export const catalogueRow = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^(\\w{3}, )?${name}(,|$)`) })
