import { LoadingIndicator } from '@/components/LoadingIndicator'
import { useAppSelector } from '@/store/shared/storeHooks'

import { LandingChoices } from './LandingChoices'
import { useInitialViewHooks } from './useInitialViewHooks'

/** The landing screen, through which every start and every sign-out passes. */
export function InitialView() {
  const { isCheckingUser, ...handlers } = useInitialViewHooks()
  // The texts follow the interface language.
  useAppSelector((state) => state.settings.displayLanguage6391)

  return isCheckingUser ? <LoadingIndicator /> : <LandingChoices {...handlers} />
}
