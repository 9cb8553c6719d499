import type { Browser, BrowserContextOptions } from '@playwright/test'
import { PHONE } from './chromium'
import type { Stage } from './startStage'

/** A fresh phone-sized page for scripts that run outside Playwright's test runner. */
export async function openPage(browser: Browser, stage: Stage, options?: BrowserContextOptions) {
  const page = await browser.newPage({ ...PHONE, baseURL: stage.url, ...options })
  // tsx wraps named functions in this helper, also those that are sent to the page.
  await page.addInitScript('globalThis.__name = (target) => target')
  page.setDefaultTimeout(15_000)
  page.on('pageerror', (error) => console.error('Uncaught in the page:', error))
  return page
}
