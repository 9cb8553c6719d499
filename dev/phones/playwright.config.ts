import { defineConfig } from '@playwright/test'
import { PHONE_SYSTEMS } from '@dev/bundler/buildPhone'
import type { Options } from './support/test'

// Playwright is only the test runner here: no browser is started.
export default defineConfig<object, Options>({
  outputDir: '../../.cache/phones',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: '50%',
  timeout: 90_000,
  reporter: 'list',
  projects: PHONE_SYSTEMS.flatMap((os) => [
    { name: `${os} bundle`, testMatch: 'bundle.setup.ts', timeout: 600_000, use: { os } },
    { name: os, testMatch: '*.walk.ts', dependencies: [`${os} bundle`], use: { os } },
  ]),
})
