import { config } from '@/config'
import { startServices, type Services } from '@dev/services/server'
import { createSwitches } from './switches'

/**
 * Call at the top of a test file: `const services = setUpLocalServices()`. The file gets local
 * services of its own, `config` points to them, and they are reset before every test.
 */
export function setUpLocalServices() {
  const settings = { ...config }
  const defaultOrigin = new URL(config.appServiceUrl).origin
  let instance: Services | undefined

  const switches = createSwitches(() => {
    if (!instance) throw new Error('The local services run only inside tests and their hooks.')
    return instance.url
  })

  beforeAll(async () => {
    instance = await startServices({ port: 0 })
    const moved = JSON.stringify(settings).replaceAll(defaultOrigin, instance.url)
    Object.assign(config, JSON.parse(moved))
  })
  beforeEach(() => switches.reset())
  afterAll(async () => {
    Object.assign(config, settings)
    await instance?.close()
  })

  return switches
}
