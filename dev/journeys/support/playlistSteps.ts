import { expect, type Page } from '@playwright/test'
import { expectScreen, openTab } from './steps'

export const row = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}\\b`, 'i') })

export async function openPlaylists(page: Page) {
  await openTab(page, 'library')
  await page.getByTestId('library-playlists').click()
  await expectScreen(page, 'My Playlists')
}

export async function openPlaylist(page: Page, name: string) {
  await openPlaylists(page)
  await row(page, name).click()
  await expectScreen(page, name)
}

export async function dismissError(page: Page, text: string | RegExp = /An unknown error/) {
  await expect(page.getByTestId('dialog')).toContainText(text)
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('dialog')).toBeHidden()
}
