import { createHash } from 'node:crypto'

import { setUpTestClient } from '../testClient'

const { send, json, status } = setUpTestClient()

const VERIFIER = 'a verifier of this test'
const client = { client_id: 'sample-client', redirect_uri: 'http://localhost:8081/back' }

const authorization = (changes: Record<string, string>) =>
  new URLSearchParams({
    ...client,
    response_type: 'code',
    state: 'kept',
    code_challenge: createHash('sha256').update(VERIFIER).digest('base64url'),
    code_challenge_method: 'S256',
    ...changes,
  }).toString()

async function choose(provider: string, choice: string) {
  const response = await send(
    `GET /outside/sign-in/${provider}/choose?${authorization({ choice })}`,
  )
  return Object.fromEntries(new URL(response.headers.get('location') ?? '').searchParams)
}

const exchange = (provider: string, code = '', code_verifier = VERIFIER) =>
  json<{ id_token: string; access_token: string }>(`POST /outside/sign-in/${provider}/token`, {
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams({
      ...client,
      grant_type: 'authorization_code',
      code,
      code_verifier,
    }).toString(),
  })

const tokensOf = async (provider: string, email: string) =>
  exchange(provider, (await choose(provider, email)).code)

const proof = (provider: string, person: string, token: string) => ({
  body: {
    social_provider_id: provider,
    social_provider_user_id: person,
    social_provider_token: token,
  },
})

afterEach(() => jest.restoreAllMocks())

it('signs in only the person whom an intact, fresh token names', async () => {
  const { id_token: token } = await tokensOf('google', 'ann@example.org')
  const logIn = (...claim: Parameters<typeof proof>) =>
    status('POST /society/api/login', proof(...claim))

  expect(await json('POST /society/api/login', proof('google', 'g-555', token))).toMatchObject({
    id: 1001,
  })
  expect(await logIn('google', 'g-556', token)).toBe(401)
  expect(await logIn('apple', 'g-555', token)).toBe(401)
  expect(await logIn('google', 'g-555', token.slice(0, -2))).toBe(401)
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 301_000)
  expect(await logIn('google', 'g-555', token)).toBe(401)
})

it('registers a new person through a provider', async () => {
  const { id_token, access_token } = await tokensOf('facebook', 'dana@example.org')
  const dana = proof('facebook', 'f-557', id_token)

  expect(await json(`GET /outside/sign-in/facebook/me?access_token=${access_token}`)).toMatchObject(
    { id: 'f-557', first_name: 'Dana' },
  )
  expect(await status('POST /society/api/login', dana)).toBe(401)
  await json('POST /society/api/users', dana)
  expect(await json('POST /society/api/login', dana)).toMatchObject({
    email: 'dana@example.org',
    accounts: [{ provider_id: 'facebook' }],
  })
})

it('links an account to one user only', async () => {
  const link = async (email: string, provider_user_id: string) => {
    const { id_token: social_provider_token } = await tokensOf('google', email)
    const body = { provider_id: 'google', provider_user_id, social_provider_token }
    return status('POST /society/api/accounts', { as: 'ben', body })
  }
  expect(await link('ann@example.org', 'g-555')).toBe(422)
  expect(await link('ben@example.org', 'g-556')).toBe(200)
})

it('rejects a wrong verifier and a used code', async () => {
  const first = await choose('google', 'ann@example.org')
  await expect(exchange('google', first.code, 'another')).rejects.toThrow('400')
  const second = await choose('google', 'ann@example.org')
  await exchange('google', second.code)
  await expect(exchange('google', second.code)).rejects.toThrow('400')
})

it('has Apple name a person only once', async () => {
  const claims = async () => {
    const { id_token } = await tokensOf('apple', 'dana@example.org')
    return Buffer.from(id_token.split('.')[1] ?? '', 'base64url').toString()
  }
  expect(await claims()).toContain('Dana Reed')
  expect(await claims()).not.toContain('Dana')
})

it.each([
  ['cancel', 'access_denied'],
  ['fail', 'server_error'],
])('returns from "%s" with %s', async (choice, error) => {
  expect(await choose('google', choice)).toEqual({ error, state: 'kept' })
})

it.each([
  ['http://127.0.0.1:8081/', 200],
  ['tavora://sign-in', 200],
  ['http://localhost:8081@example.org/', 400],
  ['http://localhost:9999/', 400],
])('responds to a sign-in that would return to %s with %i', async (redirect_uri, expected) => {
  const query = authorization({ redirect_uri })
  expect(await status(`GET /outside/sign-in/google/authorize?${query}`)).toBe(expected)
})

it('redirects a short link to the app and delivers its content', async () => {
  const metadata = { type: 'plan', params: '{"planId":58}' }
  const { url } = await json<{ url: string }>('POST /outside/links', {
    body: { feature: 'PLAN', metadata },
  })
  expect((await send(`GET ${url}`)).headers.get('location')).toBe(
    `http://localhost:8081/?link=${encodeURIComponent(url)}`,
  )
  expect(await json(`GET ${url.replace('/l/', '/outside/links/')}`)).toMatchObject({
    ...metadata,
    '~referring_link': url,
    '~feature': 'PLAN',
  })
})
