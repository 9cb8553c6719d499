/*
 * Notices the step from guest to signed-in user by comparing each effect run with the one before
 * it.
 */
import { useEffect, useRef } from 'react'

import { adoptGuestDecision } from '@/features/decision/makeDecision'
import { getIsGuest, getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** Gives a guest's decision to the account with which they sign in. */
export function useGuestDecision() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const isGuest = useAppSelector(getIsGuest)
  const wasGuest = useRef(false)

  useEffect(() => {
    if (userId !== undefined && wasGuest.current) dispatch(adoptGuestDecision())
    // Must follow the check, which needs the previous value: a guest's run stores true, and the
    // run with a user id then adopts the decision.
    wasGuest.current = isGuest
  }, [dispatch, userId, isGuest])
}
