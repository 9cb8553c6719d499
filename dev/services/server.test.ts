import { get } from 'node:http'
import { text } from 'node:stream/consumers'

import { CONTENT_KEY, SOCIETY_KEY } from './http/keys'
import { startServices } from './server'
import { setUpTestClient } from './testClient'

const { send, json, status } = setUpTestClient()

it("rejects the other service's key, with a response that a browser may read", async () => {
  const response = await send('GET /society/api/collections', { headers: { key: CONTENT_KEY } })
  expect(response.status).toBe(403)
  expect(response.headers.get('access-control-allow-origin')).toBe('*')
  expect(await status('OPTIONS /society/api/collections', { headers: { key: '' } })).toBe(204)
})

it("runs beside another instance and builds URLs from the caller's host", async () => {
  await json('DELETE /society/api/playlists/601', { as: 'ann' })
  const other = await startServices()
  try {
    const body = await new Promise<string>((resolve) => {
      const url = `${other.url}/society/api/playlists/601?key=${SOCIETY_KEY}`
      get(url, { headers: { host: '127.0.0.1:4010' } }, (response) => resolve(text(response)))
    })
    expect(body).toContain('"thumbnail":"http://127.0.0.1:4010/media/')
  } finally {
    await other.close()
  }
})
