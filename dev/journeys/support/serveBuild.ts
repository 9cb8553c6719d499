import { once } from 'node:events'
import fs from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { gzipSync } from 'node:zlib'
import { getMimeType } from 'hono/utils/mime'

const COMPRESSED = /\.(html|js|css|json|svg|ttf)$/

/**
 * Serves a browser build as a web host would: compressed, with unknown paths falling back to the
 * app.
 */
export async function serveBuild(folder: string) {
  const bodies = new Map<string, Buffer>()

  function bodyOf(file: string) {
    const encode = COMPRESSED.test(file) ? gzipSync : (bytes: Buffer) => bytes
    const body = bodies.get(file) ?? encode(fs.readFileSync(file))
    bodies.set(file, body)
    return body
  }

  const server = createServer((request, response) => {
    const file = findFile(folder, request.url ?? '/')
    if (!file) return void response.writeHead(404).end()
    const body = bodyOf(file)
    response.writeHead(200, {
      'Content-Type': getMimeType(file) ?? 'application/octet-stream',
      'Content-Length': body.length,
      ...(COMPRESSED.test(file) && { 'Content-Encoding': 'gzip' }),
    })
    response.end(body)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')

  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}

function findFile(folder: string, target: string) {
  // Normalising a path that starts at the root drops every "..".
  const name = path.posix.normalize(`/${target.split('?')[0]}`)
  const file = path.join(folder, name)
  if (fs.statSync(file, { throwIfNoEntry: false })?.isFile()) return file
  return path.extname(name) ? undefined : path.join(folder, 'index.html')
}
