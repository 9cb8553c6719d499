import { CONTENT_KEY, SOCIETY_KEY } from './http/keys'
import { startServices, type Services } from './server'

interface Options {
  /** `ann` sends the token `sample-token-ann`. */
  as?: string
  body?: unknown
  headers?: Record<string, string>
}

/** Gives a test file its own instance, reset before every test. */
export function setUpTestClient() {
  let services: Services

  /** `request` reads like `GET /outside/ip`. The matching key is added. */
  function send(request: string, { as, body = {}, headers }: Options = {}) {
    const [method, path = ''] = request.split(' ')
    const url = new URL(path, services.url)
    if (as) url.searchParams.set('api_token', `sample-token-${as}`)
    const key = path.startsWith('/society') ? SOCIETY_KEY : CONTENT_KEY
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    return fetch(url, {
      method,
      redirect: 'manual',
      headers: { 'Content-Type': 'application/json', key, ...headers },
      body: method === 'GET' || method === 'HEAD' ? undefined : text,
    })
  }

  async function json<T = unknown>(request: string, options?: Options) {
    const response = await send(request, options)
    const text = await response.text()
    if (!response.ok) throw new Error(`${request} responded with ${response.status}: ${text}`)
    const isJson = response.headers.get('content-type')?.includes('json')
    return (isJson ? JSON.parse(text) : text) as T
  }

  async function status(request: string, options?: Options) {
    const response = await send(request, options)
    await response.arrayBuffer()
    return response.status
  }

  beforeAll(async () => {
    services = await startServices()
  })
  beforeEach(() => json('POST /control/reset'))
  afterAll(() => services.close())

  return { send, json, status }
}
