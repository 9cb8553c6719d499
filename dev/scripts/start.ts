import { once } from 'node:events'
import { createServer } from 'node:net'
import { setTimeout as delay } from 'node:timers/promises'
import { SAMPLE_SIGN_IN } from '@dev/services/samples/users'
import { startServices } from '@dev/services/server'
import { command, run } from './run'

const DEFAULT_PORTS = { APP_PORT: 8081, SERVICES_PORT: 4010 }

async function freePort(setting: keyof typeof DEFAULT_PORTS) {
  const port = Number(process.env[setting] ?? DEFAULT_PORTS[setting])
  if (!Number.isInteger(port) || port < 1 || port > 65_535) {
    throw new Error(`${setting} must be a number from 1 to 65535.`)
  }
  const probe = createServer()
  try {
    await once(probe.listen(port, '127.0.0.1'), 'listening')
  } catch {
    throw new Error(`Port ${port} is taken: free it, or run "${setting}=${port + 1} npm start".`)
  }
  await once(probe.close(), 'close')
  return port
}

async function waitFor(url: string) {
  const isUp = () =>
    fetch(url).then(
      ({ ok }) => ok,
      () => false,
    )
  while (!(await isUp())) await delay(250)
}

command(async (args) => {
  const appPort = await freePort('APP_PORT')
  const appUrl = `http://localhost:${appPort}`
  const services = await startServices({ port: await freePort('SERVICES_PORT'), appUrl })
  console.log(`The local services run at ${services.url}.`)

  void waitFor(`${appUrl}/status`).then(() => {
    const { email, password } = SAMPLE_SIGN_IN
    console.log(`\nOpen Tavora at ${appUrl}\nSign in as ${email} with the password ${password}\n`)
  })
  const { ok } = await run('expo', ['start', '--localhost', '--port', String(appPort), ...args], {
    env: { EXPO_PUBLIC_LOCAL_SERVICES_URL: services.url },
    live: true,
  })
  process.exit(ok ? 0 : 1)
})
