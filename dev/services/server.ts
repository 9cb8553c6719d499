import { once } from 'node:events'
import { createServer } from 'node:http'

import { getRequestListener } from '@hono/node-server'

import { createApp } from './app'

/** Highlights are sent in the query with their whole verse text. */
const MAX_HEADER_SIZE = 262_144

interface ServicesOptions {
  /** The loopback address by default, which no other device can reach. */
  host?: string
  /** A free one by default. */
  port?: number
  /** Where short links lead and sign-ins may return. */
  appUrl?: string
}

export interface Services {
  url: string
  port: number
  close(): Promise<void>
}

export async function startServices({
  host = '127.0.0.1',
  port = 0,
  appUrl = 'http://localhost:8081',
}: ServicesOptions = {}): Promise<Services> {
  const app = createApp(new URL(appUrl).href)
  // Tests run the app in this same process, and it must keep Node's own Request and Response.
  const listener = getRequestListener(app.fetch, { overrideGlobalObjects: false })
  // Phones and browsers repeat a request whose idle connection was just closed; Node's `fetch` does
  // not. So no connection is closed for being idle, however long a busy machine stalls its client.
  const options = { maxHeaderSize: MAX_HEADER_SIZE, keepAliveTimeout: 0 }
  const server = createServer(options, (request, response) => {
    void listener(request, response)
  })
  await once(server.listen(port, host), 'listening')

  const address = server.address()
  const actualPort = address && typeof address === 'object' ? address.port : port
  return {
    url: `http://${host}:${actualPort}`,
    port: actualPort,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
