import { useLayoutEffect } from 'react'

import { isLoadDue } from '@/core/loadState'
import { getAccounts } from '@/features/session/linkedAccountActions'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** The user's linked accounts, loaded when they are due. */
export function useGetSocialAccounts() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const accounts = useAppSelector((state) => state.session.accounts)
  const { isConnected } = useHasConnection()

  // Before the first paint, or the rows would flash up ahead of the loading indicator.
  useLayoutEffect(() => {
    const isDue = userId !== undefined && isConnected && isLoadDue(accounts.state)
    if (isDue) void dispatch(getAccounts())
  }, [dispatch, userId, isConnected, accounts.state])

  return accounts
}
