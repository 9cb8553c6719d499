import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { deleteBible } from '@/features/downloads/deleteDownloads'
import { logout } from '@/features/session/logoutActions'
import { deleteUser } from '@/features/session/userActions'
import type { AccountProof } from '@/services/api/accountFunctions'
import { getUserDownloads } from '@/store/shared/selectors'

/** Deletes the account at the service, then the user's downloads, and signs out. */
export const closeAccount =
  (proof: AccountProof): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const outcome = await dispatch(deleteUser(proof))
    if (!outcome.ok) return outcome

    // Nobody could reach these records after the sign-out, and they would keep their files forever.
    const bibleIds = Object.keys(getUserDownloads(getState()))
    await Promise.all(bibleIds.map((bibleId) => dispatch(deleteBible(bibleId))))
    void dispatch(logout())
    return outcome
  }
