import { openIdSignIn } from './openIdSignIn'
import type { SocialSignIn } from './types'

/** Only iOS offers to sign in with Apple. */
export const socialSignIn: SocialSignIn = async (provider) =>
  provider === 'apple' ? undefined : openIdSignIn(provider)
