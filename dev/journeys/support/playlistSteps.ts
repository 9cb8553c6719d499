import { expect, type Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { listRow } from './listSteps'
import { expectScreen, makeLink, openTab, waitForSlide } from './steps'

export async function openPlaylists(page: Page) {
  await openTab(page, 'library')
  await page.getByTestId('library-playlists').click()
  await expectScreen(page, 'My Playlists')
}

export async function openPlaylist(page: Page, name: string) {
  await openPlaylists(page)
  await listRow(page, name).click()
  await expectScreen(page, name)
}

/** Starts the app by a link to the playlist. */
export async function openShared(page: Page, services: Switches, playlistId: number) {
  await page.goto(await makeLink(services, 'playlist', { playlistId }))
  await page.getByTestId('header').waitFor({ state: 'attached' })
  await waitForSlide(page)
}

export async function dismissError(page: Page, text: string | RegExp = /An unknown error/) {
  await expect(page.getByTestId('dialog')).toContainText(text)
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('dialog')).toBeHidden()
}
