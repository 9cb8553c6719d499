import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { logout } from '@/features/session/logoutActions'
import { deleteUser } from '@/features/session/userActions'
import type { AccountProof } from '@/services/api/accountFunctions'

/** Deletes the account at the service, then signs out. */
export const closeAccount =
  (proof: AccountProof): AppThunk<Promise<Outcome>> =>
  async (dispatch) => {
    const outcome = await dispatch(deleteUser(proof))
    if (outcome.ok) void dispatch(logout())
    return outcome
  }
