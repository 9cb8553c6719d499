import fs from 'node:fs'
import vm from 'node:vm'
import { test as base, expect } from '@playwright/test'
import { buildPhone, type PhoneSystem } from '@dev/bundler/buildPhone'
import { startServices } from '@dev/services/server'
import { createSwitches, type Switches } from '@dev/testing/switches'
import { createPhone, type Phone } from './createPhone'

export interface Options {
  os: PhoneSystem
}

export { expect }

export const test = base.extend<{ phone: Phone; services: Switches }, Options & { app: vm.Script }>(
  {
    os: ['android', { scope: 'worker', option: true }],

    app: [
      async ({ os }, provide) => {
        const { bundle } = await buildPhone(os)
        await provide(new vm.Script(fs.readFileSync(bundle, 'utf8'), { filename: bundle }))
      },
      { scope: 'worker', timeout: 600_000 },
    ],

    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from here.
    async services({}, provide) {
      const server = await startServices()
      await provide(createSwitches(() => server.url))
      await server.close()
    },

    async phone({ os, app, services }, provide) {
      const phone = createPhone(os, app, services)
      await provide(phone)
      phone.quit()
      expect(phone.faults, 'errors and warnings of the app').toEqual([])
    },
  },
)
