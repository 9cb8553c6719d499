import { setUpTestClient } from '../testClient'

const { send, json, status } = setUpTestClient()
const set = (name: string, body?: object) => json(`POST /control/${name}`, { body })
const ping = () => status('GET /outside/ping')

it('responds by the newest rule, as many times as it says', async () => {
  await set('rules', { path: '/outside/*', status: 503, times: 0 })
  await set('rules', { path: '/outside/ping', status: 429, times: 2 })
  await set('rules', { path: '/outside/ping', method: 'POST', status: 500 })
  expect([await ping(), await ping(), await ping(), await ping()]).toEqual([429, 429, 503, 503])
  await json('DELETE /control/rules')
  expect(await ping()).toBe(204)
})

it('changes, delays or drops one response', async () => {
  await set('rules', { path: '/outside/ping', body: { changed: true } })
  const changed = await send('GET /outside/ping')
  expect(await changed.json()).toEqual({ changed: true })
  expect(changed.headers.get('access-control-allow-origin')).toBe('*')

  await set('rules', { path: '/outside/ping', delay_ms: 200 })
  const before = Date.now()
  expect(await ping()).toBe(204)
  expect(Date.now() - before).toBeGreaterThan(190)

  await set('rules', { path: '/outside/ping', drop: true })
  await expect(ping()).rejects.toThrow('fetch failed')
  expect(await ping()).toBe(204)
})

it('drops every connection while offline', async () => {
  await set('offline', { on: true })
  await expect(ping()).rejects.toThrow('fetch failed')
  await set('offline', { on: false })
  expect(await status('HEAD /outside/ping')).toBe(204)
})

it('expires a token until the next sign-in gives another', async () => {
  await set('expire', { user_id: 1001 })
  const { api_token } = await json<{ api_token: string }>('POST /society/api/login', {
    body: { email: 'ann@example.org', password: 'sample-pass-1' },
  })
  expect(await status('POST /society/api/token/validate', { as: 'ann' })).toBe(401)
  expect(await status(`POST /society/api/token/validate?api_token=${api_token}`)).toBe(200)
})

it('swaps speech for short audio', async () => {
  const times = () => json('GET /hlx/api/timestamps/ENGJXRN2SA/JHN/3')
  expect(await times()).toMatchObject({ data: { 15: { timestamp: 126.16 } } })
  await set('media', { short_audio: true })
  expect(await times()).toMatchObject({ data: { 15: { timestamp: 48 } } })
})

it('pushes a message to a listening device', async () => {
  const device = await json<{ subscription_id: string }>('POST /outside/push/devices')
  const events = await send(`GET /outside/push/devices/${device.subscription_id}/messages`)
  const reader = events.body?.getReader()
  await reader?.read()
  await set('push', { title: 'New plan' })
  const event = await reader?.read()
  expect(Buffer.from(event?.value ?? []).toString()).toBe('data: {"title":"New plan"}\n\n')
  await reader?.cancel()
})

it('logs requests without secrets and preflights', async () => {
  await status('OPTIONS /society/api/login')
  await status('POST /society/api/login?page=1', { as: 'ann', body: { user: { password: 'x' } } })
  expect(await json('GET /control/requests')).toEqual([
    {
      method: 'POST',
      path: '/society/api/login',
      query: { page: '1', api_token: '***' },
      body: { user: { password: '***' } },
      status: 401,
    },
  ])
  await json('DELETE /control/requests')
  expect(await json('GET /control/requests')).toEqual([])
})

it('keeps what was sent out, until a reset restores everything', async () => {
  await status('POST /outside/analytics', { body: { name: 'buttonTap' } })
  await status('POST /society/api/users/password/email', { body: { email: 'ben@example.org' } })
  await status('DELETE /society/api/playlists/601', { as: 'ann' })
  expect(await json('GET /control/outbox')).toMatchObject({
    analytics: [{ name: 'buttonTap' }],
    password_emails: [{ email: 'ben@example.org' }],
  })
  expect(await status('GET /society/api/playlists/601')).toBe(404)

  await set('reset')
  expect(await json('GET /control/outbox')).toMatchObject({ analytics: [], password_emails: [] })
  expect(await status('GET /society/api/playlists/601')).toBe(200)
})

it('cannot be called from web pages', async () => {
  const preflight = await send('OPTIONS /control/reset')
  expect(preflight.headers.get('access-control-allow-origin')).toBeNull()
  expect(await status('POST /control/reset', { headers: { 'Content-Type': 'text/plain' } })).toBe(
    415,
  )
})
