import { parseArgs } from 'node:util'

import { startServices } from './server'

async function main() {
  const { values } = parseArgs({
    options: {
      host: { type: 'string' },
      port: { type: 'string', default: '4010' },
      'app-url': { type: 'string' },
    },
  })
  const { host, port, 'app-url': appUrl } = values
  const { url } = await startServices({ host, port: Number(port), appUrl })
  console.log(`Local services: ${url}`)
}

main().catch((error: NodeJS.ErrnoException) => {
  console.error(
    error.code === 'EADDRINUSE'
      ? 'The port of the local services is taken: stop what uses it, or choose another with --port.'
      : `The local services did not start: ${error.message}`,
  )
  process.exitCode = 1
})
