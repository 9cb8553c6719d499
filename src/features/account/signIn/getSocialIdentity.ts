import { SocialProviderTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { log } from '@/core/utils/log'
import { translateText } from '@/i18n/translate'
import { ProfileError } from '@/platform/socialSignIn/ProfileError'
import { socialSignIn } from '@/platform/socialSignIn/socialSignIn'

/**
 * The person's identity at the provider, in the app service's format; undefined unless they sign
 * in.
 */
export async function getSocialIdentity(provider: SocialProviderTypes) {
  try {
    const identity = await socialSignIn(provider)
    if (!identity) return undefined
    const { id, token, ...person } = identity
    return {
      ...person,
      socialProviderId: provider,
      socialProviderUserId: id,
      socialProviderToken: token,
    }
  } catch (error) {
    log('Social sign-in failed', error)
    // A Google or Apple failure is silent, like a cancellation.
    if (provider === SocialProviderTypes.FB) {
      const reason = error instanceof ProfileError && error.message
      show({ supportingText: reason || translateText('errorLoggingInWithFacebook') })
    }
    return undefined
  }
}
