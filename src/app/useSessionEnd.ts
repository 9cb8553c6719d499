import { useEffect } from 'react'

import { action } from '@/core/actions'
import { leaveApp } from '@/core/navigationRef'
import { forgetToken } from '@/features/session/logoutActions'
import { hasLostToken } from '@/features/session/userActions'
import { onSessionEnd } from '@/services/sessionEnd'
import { getApiToken } from '@/store/shared/selectors'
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
        if (!getApiToken(getState()) || !(await dispatch(hasLostToken()))) return
        const error = { message: 'The token has expired', code: 401 }
        dispatch(action('VALIDATE_TOKEN_FAILED', { error }))
        void forgetToken()
        leaveApp()
      }),
    [dispatch, getState],
  )
}
