import { createHash } from 'node:crypto'

import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { escapeHtml } from '../http/escapeHtml'
import { anyRecord, check, readBody } from '../http/input'
import { fail } from '../http/httpError'
import { samplePersons } from '../samples/users'
import { randomId } from '../values'
import type { World } from '../world'
import {
  personId,
  providerSchema,
  signIdentity,
  TOKEN_SECONDS,
  type Grant,
  type Person,
} from './identity'
import { page } from './page'

const PHONE_SCHEME = 'tavora:'
const PROVIDER_NAMES = { google: 'Google', facebook: 'Facebook', apple: 'Apple' }

const authorization = z.object({
  client_id: z.string().min(1),
  redirect_uri: z.string(),
  response_type: z.literal('code'),
  state: z.string().min(1),
  code_challenge: z.string().min(1),
  code_challenge_method: z.literal('S256'),
})

const fullName = ({ firstName, lastName }: Person) => `${firstName} ${lastName}`

const providerOf = (c: Context) =>
  providerSchema.safeParse(c.req.param('provider')).data ?? fail(404, 'No such provider.')

function belongsToApp(redirectUrl: string, appUrl: string) {
  if (!URL.canParse(redirectUrl)) return false
  const site = ({ protocol, hostname, port }: URL) =>
    `${protocol}//${hostname === '127.0.0.1' ? 'localhost' : hostname}:${port}`
  const url = new URL(redirectUrl)
  return url.protocol === PHONE_SCHEME || site(url) === site(new URL(appUrl))
}

function choices(request: Record<string, string>) {
  const fields = Object.entries(request).map(
    ([name, value]) => `<input type="hidden" name="${name}" value="${escapeHtml(value)}">`,
  )
  const persons = samplePersons.map(
    (person) => `<button name="choice" value="${person.email}">${fullName(person)}</button>`,
  )
  return `<p>Choose a sample person.</p>
    <form action="choose">
      ${[...fields, ...persons].join('\n')}
      <button class="quiet" name="choice" value="cancel">Cancel</button>
      <button class="quiet" name="choice" value="fail">Fail</button>
    </form>`
}

export function signInRoutes(world: World, appUrl: string) {
  function authorizationOf(c: Context) {
    const request = check(authorization, c.req.query())
    return belongsToApp(request.redirect_uri, appUrl)
      ? request
      : fail(400, `The redirect_uri must lead to ${appUrl} or to ${PHONE_SCHEME}//.`)
  }

  /** Facebook returns names only on request; Apple only at a person's first sign-in. */
  function identityToken({ provider, person, clientId }: Grant) {
    const { namedByApple } = world.signIn
    const named = provider === 'google' || (provider === 'apple' && !namedByApple.has(person.email))
    if (provider === 'apple') namedByApple.add(person.email)
    return signIdentity(world, {
      iss: provider,
      sub: personId(provider, person),
      aud: clientId,
      email: person.email,
      ...(named && {
        name: fullName(person),
        given_name: person.firstName,
        family_name: person.lastName,
      }),
    })
  }

  return new Hono()
    .get('/:provider/authorize', (c) =>
      c.html(page(`Sign in with ${PROVIDER_NAMES[providerOf(c)]}`, choices(authorizationOf(c)))),
    )
    .get('/:provider/choose', (c) => {
      const provider = providerOf(c)
      const request = authorizationOf(c)
      const choice = c.req.query('choice')
      const person = samplePersons.find(({ email }) => email === choice)
      const back = new URL(request.redirect_uri)
      if (person) {
        const code = randomId(16)
        world.signIn.grants.set(code, {
          provider,
          person,
          clientId: request.client_id,
          redirectUri: request.redirect_uri,
          challenge: request.code_challenge,
        })
        back.searchParams.set('code', code)
      } else {
        back.searchParams.set('error', choice === 'cancel' ? 'access_denied' : 'server_error')
      }
      back.searchParams.set('state', request.state)
      return c.redirect(back.href)
    })
    .post('/:provider/token', async (c) => {
      const body = await readBody(c, anyRecord)
      const { grants, accessTokens } = world.signIn
      const grant = grants.get(String(body.code))
      grants.delete(String(body.code))
      const challenge = createHash('sha256').update(String(body.code_verifier)).digest('base64url')
      if (
        grant?.provider !== providerOf(c) ||
        grant.challenge !== challenge ||
        grant.clientId !== body.client_id ||
        grant.redirectUri !== body.redirect_uri ||
        body.grant_type !== 'authorization_code'
      ) {
        // In OAuth's error format, which the sign-in libraries read.
        const message = 'The code is unknown, used, or was made for another request.'
        return c.json({ error: 'invalid_grant', error_description: message, message }, 400)
      }
      const accessToken = randomId(24)
      if (grant.provider === 'facebook') accessTokens.set(accessToken, grant.person)
      return c.json({
        access_token: accessToken,
        id_token: identityToken(grant),
        token_type: 'Bearer',
        expires_in: TOKEN_SECONDS,
      })
    })
    .get('/facebook/me', (c) => {
      const person =
        world.signIn.accessTokens.get(c.req.query('access_token') ?? '') ??
        fail(401, 'The access token is not valid.')
      return c.json({
        id: personId('facebook', person),
        name: fullName(person),
        first_name: person.firstName,
        last_name: person.lastName,
        email: person.email,
      })
    })
}
