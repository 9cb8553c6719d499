import { LoadingIndicator } from '@/components/loading/LoadingIndicator'

import { LandingChoices } from './LandingChoices'
import { useInitialView } from './useInitialView'

/** The landing screen, through which every start and every sign-out passes. */
export function InitialView() {
  const { isCheckingUser, ...handlers } = useInitialView()

  return isCheckingUser ? <LoadingIndicator /> : <LandingChoices {...handlers} />
}
