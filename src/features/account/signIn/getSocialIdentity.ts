import { SocialProviderTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { log } from '@/core/utils/log'
import { translateText } from '@/i18n/translate'
import { ProfileRefusal } from '@/platform/socialSignIn/ProfileRefusal'
import { socialSignIn } from '@/platform/socialSignIn/socialSignIn'

/** Who the person is at the provider, as the app service wants it; nothing unless they sign in. */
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
    // A failure of Google or Apple ends as quietly as a cancel.
    if (provider === SocialProviderTypes.FB) {
      const reason = error instanceof ProfileRefusal && error.message
      show({ supportingText: reason || translateText('errorLoggingInWithFacebook') })
    }
    return undefined
  }
}
