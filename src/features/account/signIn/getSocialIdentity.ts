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
 * The person's identity at the provider, in the app service's format. Undefined unless they sign in
 * there, and while the session lasts in which they began.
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
