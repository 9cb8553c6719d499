import { useEffect } from 'react'

import { adoptGuestDecision } from '@/features/decision/makeDecision'
import { getCanReachAppService, getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** Gives a guest's decision to the account with which they sign in. After a failure it tries again. */
export function useGuestDecision() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const canSend = useAppSelector(getCanReachAppService)

  useEffect(() => {
    if (userId !== undefined) void dispatch(adoptGuestDecision())
  }, [dispatch, userId, canSend])
}
