import { defineConfig } from '@playwright/test'
import { PHONE } from './dev/journeys/support/chromium'

export default defineConfig({
  testDir: 'dev/journeys',
  testMatch: '**/*.journey.ts',
  globalSetup: './dev/journeys/support/globalSetup.ts',
  outputDir: '.cache/journeys',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: '50%',
  timeout: 180_000,
  // On a busy machine, the app's first start alone can take 15 seconds.
  expect: { timeout: 45_000 },
  reporter: 'list',
  use: { ...PHONE, actionTimeout: 45_000, screenshot: 'only-on-failure' },
})
