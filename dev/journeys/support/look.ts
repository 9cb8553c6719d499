import { chromium, type BrowserContextOptions, type Page } from '@playwright/test'
import { buildWeb, type Entry } from '@dev/bundler/buildWeb'
import type { Switches } from '@dev/testing/switches'
import { createDevice, type Device } from './device'
import { openPage } from './openPage'
import { startStage } from './startStage'

interface LookOptions extends BrowserContextOptions {
  entry?: Entry
  shaken?: boolean
}

/**
 * Runs a script with a journey's fixtures on a build of the current sources, and cleans up
 * afterwards. The page's errors are printed.
 */
export async function look<T>(
  script: (tools: { page: Page; services: Switches; device: Device }) => Promise<T>,
  { entry = 'app', shaken, ...contextOptions }: LookOptions = {},
) {
  const stage = await startStage(await buildWeb(entry, { shaken }))
  try {
    const browser = await chromium.launch(stage.launchOptions)
    try {
      const page = await openPage(browser, stage, contextOptions)
      page.on('console', (line) => line.type() === 'error' && console.error('Page:', line.text()))
      return await script({ page, services: stage.services, device: createDevice(page, stage) })
    } finally {
      await browser.close()
    }
  } finally {
    await stage.close()
  }
}
