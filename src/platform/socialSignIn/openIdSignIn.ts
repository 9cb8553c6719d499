import {
  type AccessTokenRequestConfig,
  AuthRequest,
  exchangeCodeAsync,
  Prompt,
} from 'expo-auth-session'

import { config } from '@/config'

import { isIOS } from '../os/os'
import { authWindow } from './authWindow'
import { ProfileError } from './ProfileError'
import { readIdentity } from './readIdentity'
import type { Identity, OpenIdProvider } from './types'

/** How long the provider may take to identify the person who has just signed in there. */
const EXCHANGE_TIMEOUT = 20_000

const scopes: Record<OpenIdProvider, string[]> = {
  google: ['openid', 'email', 'profile'],
  facebook: ['openid', 'email', 'public_profile'],
}

function getClientId(provider: OpenIdProvider) {
  const iosId = provider === 'google' && isIOS ? config.signIn.google.iosClientId : undefined
  return iosId ?? config.signIn[provider].clientId
}

type FacebookResponse = Record<string, unknown> & { error?: { message?: unknown } }

/** Facebook's identity token holds no names. */
async function getFacebookProfile(accessToken: string) {
  const fields = 'id,name,first_name,last_name,email'
  const query = new URLSearchParams({ fields, access_token: accessToken })
  const response = await fetch(`${config.signIn.facebook.profileUrl}?${query.toString()}`)
  const { error, email, name, first_name, last_name } = (await response.json()) as FacebookResponse
  if (typeof error?.message === 'string') throw new ProfileError(error.message)
  if (!response.ok) throw new Error(`Facebook responded with ${response.status}`)
  return { email, name, firstName: first_name, lastName: last_name }
}

async function getIdentity(provider: OpenIdProvider, exchange: AccessTokenRequestConfig) {
  const { tokenUrl: tokenEndpoint } = config.signIn[provider]
  const { idToken, accessToken } = await exchangeCodeAsync(exchange, { tokenEndpoint })
  if (!idToken) throw new Error('The provider gave no identity token')
  return readIdentity(idToken, provider === 'facebook' ? await getFacebookProfile(accessToken) : {})
}

/**
 * The authorisation-code flow with PKCE. Nothing of it is kept, so there is nothing to sign out of,
 * and every sign-in lets the person choose an account.
 */
export async function openIdSignIn(provider: OpenIdProvider): Promise<Identity | undefined> {
  const client = {
    clientId: getClientId(provider),
    redirectUri: authWindow.getRedirectUrl(provider),
  }
  const request = new AuthRequest({
    ...client,
    scopes: scopes[provider],
    prompt: provider === 'google' ? Prompt.SelectAccount : undefined,
  })

  const { authorizeUrl: authorizationEndpoint } = config.signIn[provider]
  const url = await request.makeAuthUrlAsync({ authorizationEndpoint })
  const returned = await authWindow.open(url, client.redirectUri)
  if (!returned) return undefined
  // Also rejects a response whose `state` does not match this request.
  const result = request.parseReturnUrl(returned)
  if (result.type === 'error' && result.error?.code === 'access_denied') return undefined
  const code = result.type === 'success' && result.params.code
  if (!code || !request.codeVerifier) throw new Error('The provider gave no code')

  const exchange = { ...client, code, extraParams: { code_verifier: request.codeVerifier } }
  const timeout = new Promise<never>((_, reject) => {
    setTimeout(() => reject(new Error('The provider is too slow')), EXCHANGE_TIMEOUT)
  })
  return Promise.race([getIdentity(provider, exchange), timeout])
}
