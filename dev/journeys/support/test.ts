import { test as base, expect } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { createDevice, type Device } from './device'
import { startStage, type Stage } from './startStage'

interface Fixtures {
  services: Switches
  device: Device
  /** A journey fails if this is not empty at its end; one that causes an error takes it out. */
  pageErrors: Error[]
}

export { expect }

export const test = base.extend<Fixtures, { stage: Stage }>({
  stage: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from here.
    async ({}, provide) => {
      const folder = process.env.TAVORA_BUILD
      if (!folder) throw new Error("Run journeys with the project's playwright.config.ts.")
      const stage = await startStage(folder)
      await provide(stage)
      await stage.close()
    },
    { scope: 'worker' },
  ],

  launchOptions: [({ stage }, provide) => provide(stage.launchOptions), { scope: 'worker' }],

  baseURL: ({ stage }, provide) => provide(stage.url),

  services: [
    async ({ stage }, provide) => {
      await stage.services.reset()
      await provide(stage.services)
    },
    { auto: true },
  ],

  device: ({ page, stage }, provide) => provide(createDevice(page, stage)),

  pageErrors: [
    async ({ context }, provide) => {
      const errors: Error[] = []
      context.on('weberror', (event) => errors.push(event.error()))
      await provide(errors)
      expect(errors, 'errors that the page did not catch').toEqual([])
    },
    { auto: true },
  ],
})
