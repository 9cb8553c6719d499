import { startServices } from '@dev/services/server'
import { createSwitches } from '@dev/testing/switches'
import { chromiumOptions } from './chromium'
import { serveBuild } from './serveBuild'

export type Stage = Awaited<ReturnType<typeof startStage>>

/** A build and local services of its own, both on free ports, and how to launch a browser for them. */
export async function startStage(folder: string) {
  const site = await serveBuild(folder)
  const services = await startServices({ port: 0, appUrl: site.url })
  return {
    url: site.url,
    services: createSwitches(() => services.url),
    launchOptions: chromiumOptions(services.port),
    async close() {
      site.close()
      await services.close()
    },
  }
}
