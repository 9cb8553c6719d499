import { getAccounts } from '@/features/session/linkedAccountActions'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

/** The user's linked accounts, loaded when they are due. */
export function useGetSocialAccounts() {
  const isSignedIn = useAppSelector(getUserId) !== undefined
  const accounts = useAppSelector(({ session }) => session.accounts)
  const status = useLoadWhenDue(
    ({ session }) => session.accounts.state,
    isSignedIn ? getAccounts : undefined,
  )
  return { accounts, ...status }
}
