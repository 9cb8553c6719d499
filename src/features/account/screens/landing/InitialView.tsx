import { LoadingIndicator } from '@/components/loading/LoadingIndicator'

import { LandingChoices } from './LandingChoices'
import { useInitialViewHooks } from './useInitialViewHooks'

/** The landing screen, through which every start and every sign-out passes. */
export function InitialView() {
  const { isCheckingUser, ...handlers } = useInitialViewHooks()

  return isCheckingUser ? <LoadingIndicator /> : <LandingChoices {...handlers} />
}
