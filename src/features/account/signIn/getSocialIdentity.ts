import { SocialProviderTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { SIGNED_OUT, toFailure } from '@/core/failure'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { translateText } from '@/i18n/translate'
import { ProfileError } from '@/platform/socialSignIn/ProfileError'
import { socialSignIn } from '@/platform/socialSignIn/socialSignIn'
import type { Registration, SocialProof } from '@/services/api/accountFunctions'
import { inSession } from '@/services/requests'
import { getApiToken } from '@/store/shared/selectors'

/**
 * Lets the person sign in at the provider, and returns their identity in the app service's format. Undefined
 * if they don't, or if somebody has signed in or out of the app meanwhile.
 */
export const getSocialIdentity =
  (provider: SocialProviderTypes): AppThunk<Promise<(Registration & SocialProof) | undefined>> =>
  async (_dispatch, getState) => {
    try {
      const identity = await inSession(
        () => getApiToken(getState()),
        () => socialSignIn(provider),
      )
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
      if (provider === SocialProviderTypes.FB && toFailure(error).message !== SIGNED_OUT) {
        const reason = error instanceof ProfileError && error.message
        show({ supportingText: reason || translateText('errorLoggingInWithFacebook') })
      }
      return undefined
    }
  }
