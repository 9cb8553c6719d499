import * as Apple from 'expo-apple-authentication'

import { openIdSignIn } from './openIdSignIn'
import { readIdentity } from './readIdentity'
import type { SocialSignIn } from './types'

const isCancel = (error: unknown) =>
  error instanceof Error && 'code' in error && error.code === 'ERR_REQUEST_CANCELED'

/** iOS shows its own sheet, which also returns an identity token. */
async function appleSignIn() {
  const { EMAIL, FULL_NAME } = Apple.AppleAuthenticationScope
  try {
    const { user, identityToken, email, fullName } = await Apple.signInAsync({
      requestedScopes: [EMAIL, FULL_NAME],
    })
    const state = await Apple.getCredentialStateAsync(user)
    if (!identityToken || state !== Apple.AppleAuthenticationCredentialState.AUTHORIZED) {
      throw new Error('No authorized')
    }
    const names = { firstName: fullName?.givenName, lastName: fullName?.familyName }
    return readIdentity(identityToken, { email, ...names })
  } catch (error) {
    if (isCancel(error)) return undefined
    throw error
  }
}

export const socialSignIn: SocialSignIn = (provider) =>
  provider === 'apple' ? appleSignIn() : openIdSignIn(provider)
