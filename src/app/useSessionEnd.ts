import { useEffect } from 'react'

import { leaveApp } from '@/core/navigationRef'
import { validateUserToken } from '@/features/session/authActions'
import { onSessionEnd } from '@/services/sessionEnd'
import { getUser } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * Takes a user whose token has expired to the sign-in screen, and keeps their data. The token is
 * checked first, because a wrong password is refused with the same status.
 */
export function useSessionEnd() {
  const { dispatch, getState } = useAppStore()

  useEffect(
    () =>
      onSessionEnd(async () => {
        const { apiToken } = getUser(getState())
        if (!apiToken) return
        await dispatch(validateUserToken(apiToken))
        if (getState().session.expiredUserId !== undefined) leaveApp()
      }),
    [dispatch, getState],
  )
}
