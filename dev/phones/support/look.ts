import type { PhoneSystem } from '@dev/bundler/buildPhone'
import { startServices } from '@dev/services/server'
import { createSwitches, type Switches } from '@dev/testing/switches'
import { loadCamera } from '../camera/loadCamera'
import type { PhoneScreen } from '../camera/screens'
import { createPhone, type Phone } from './createPhone'
import { loadApp } from './loadApp'

/** Runs a script with a walk's fixtures, and cleans up afterwards. The app's faults are printed. */
export async function look(
  os: PhoneSystem,
  script: (tools: { phone: Phone; services: Switches }) => Promise<void>,
  screen?: PhoneScreen,
) {
  const [app, camera] = await Promise.all([loadApp(os), loadCamera(os, screen)])
  const server = await startServices()
  const services = createSwitches(() => server.url)
  const phone = createPhone(os, app, services, camera)
  try {
    await script({ phone, services })
  } finally {
    phone.quit()
    await server.close()
    for (const fault of phone.faults) console.error(`${os}:`, fault)
  }
}
