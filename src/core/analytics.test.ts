import { config } from '@/config'
import { analytics } from '@/platform/analytics/analytics'
import { storage } from '@/platform/storage/storage'

import { fireButtonTap, firePageView } from './analytics'
import { IP_ADDRESS_KEY } from './publicIp'

const HOUR = 3_600_000

const echo = jest.fn<Promise<Response>, []>()

/** Fires an event and resolves to what reaches the analytics service. */
function sent(fire: () => void) {
  return new Promise<unknown>((resolve) => {
    jest.spyOn(globalThis, 'fetch').mockImplementation((url, init) => {
      if (url === config.ipAddressServiceUrl) return echo()
      if (typeof init?.body === 'string') resolve(JSON.parse(init.body))
      return Promise.resolve(new Response(null, { status: 204 }))
    })
    fire()
  })
}

const tap = () => sent(() => fireButtonTap('logIn', null))

beforeAll(() => analytics.enable())
beforeEach(async () => {
  echo.mockReset().mockImplementation(() => Promise.resolve(new Response('203.0.113.7\n')))
  await storage.removeItem(IP_ADDRESS_KEY)
})
afterEach(() => jest.restoreAllMocks())

it("sends the sender's attributes as texts, over the added ones", async () => {
  const parameters = { chapter: 3, isNew: false, planId: null, verse: undefined, country: 'KR' }
  expect(await sent(() => firePageView('PLAN_DETAILS', parameters))).toEqual({
    name: 'pageView',
    attributes: {
      deviceId: await storage.getItem('deviceId'),
      ipAddress: '203.0.113.7',
      screen: 'PLAN_DETAILS',
      chapter: '3',
      isNew: 'false',
      planId: 'null',
      country: 'KR',
    },
  })
})

it('keeps tokens, passwords and service URLs out of an event', async () => {
  const attributes = {
    password: 'secret',
    item: { user: { id: 1, apiToken: 'secret' }, path: 'https://example.org/a?key=secret' },
    error: new Error('No response from https://example.org/users/1?page=1&api_token=secret'),
    deeplink: 'https://example.org/l/k7Qx',
  }
  const event = await sent(() => fireButtonTap('downloadPlaylist', attributes))
  expect(JSON.stringify(event)).not.toContain('secret')
  expect(event).toMatchObject({
    attributes: {
      item: '{"user":{"id":1},"path":"[address]"}',
      error: 'Error: No response from [address]',
      deeplink: attributes.deeplink,
    },
  })
})

it('looks up the public IP address once in 12 hours, and again if the record is corrupt', async () => {
  await storage.setItem(IP_ADDRESS_KEY, '{"ipAdd')
  const start = Date.now()
  const lookups: number[] = []
  for (const hours of [0, 12, 12.01]) {
    jest.spyOn(Date, 'now').mockReturnValue(start + hours * HOUR)
    await tap()
    lookups.push(echo.mock.calls.length)
  }
  expect(lookups).toEqual([1, 1, 2])
})

it.each([
  ['no response', () => Promise.reject(new TypeError('Network request failed'))],
  ['an error page', () => Promise.resolve(new Response('Bad gateway', { status: 502 }))],
])('sends the event without an IP address, and stores none, after %s', async (_name, respond) => {
  echo.mockImplementation(respond)
  expect(await tap()).toMatchObject({ attributes: { name: 'logIn', ipAddress: false } })
  expect(await storage.getItem(IP_ADDRESS_KEY)).toBeNull()
})
