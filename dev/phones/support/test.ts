import type vm from 'node:vm'
import { test as base, expect } from '@playwright/test'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import { startServices } from '@dev/services/server'
import { createSwitches, type Switches } from '@dev/testing/switches'
import { type Camera, loadCamera } from '../camera/loadCamera'
import { createPhone, type Phone } from './createPhone'
import { loadApp } from './loadApp'

export interface Options {
  os: PhoneSystem
}

interface Fixtures {
  phone: Phone
  services: Switches
}

export { expect }

export const test = base.extend<Fixtures, Options & { app: vm.Script; camera: Camera }>({
  os: ['android', { scope: 'worker', option: true }],

  app: [
    async ({ os }, provide) => provide(await loadApp(os)),
    { scope: 'worker', timeout: 600_000 },
  ],

  camera: [async ({ os }, provide) => provide(await loadCamera(os)), { scope: 'worker' }],

  // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from here.
  async services({}, provide) {
    const server = await startServices()
    await provide(createSwitches(() => server.url))
    await server.close()
  },

  async phone({ os, app, camera, services }, provide, testInfo) {
    const phone = createPhone(os, app, services, camera)
    await provide(phone)
    if (testInfo.status !== testInfo.expectedStatus || phone.faults.length > 0) {
      const path = testInfo.outputPath('screen.png')
      await phone.picture(path)
      testInfo.attachments.push({ name: 'screen', contentType: 'image/png', path })
    }
    phone.quit()
    expect(phone.faults, 'errors and warnings of the app').toEqual([])
  },
})
