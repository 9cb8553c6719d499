import { action } from '@/core/actions'
import { isRejection } from '@/core/failure'
import type { User, UserProfile } from '@/core/records/user'
import { createThunk } from '@/core/thunkUtils'
import { isRecord } from '@/core/utils/isRecord'
import type { AccountProof, UsageRecord } from '@/services/api/accountFunctions'
import type { RootState } from '@/store/rootState'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import { getUser, getUserId, requireUserId } from '@/store/shared/selectors'

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    updateUser: Partial<User>
  }
}

const sentProfileFields = [
  'address_1',
  'city',
  'state',
  'zip',
  'countryId',
  'birthday',
  'decisionName',
  'decisionDate',
] as const

/**
 * Includes the unchanged fields, since the session stores the profile as it is sent. Empty fields
 * are left out.
 */
function changeProfile(stored: User['profile'], changes: UserProfile): UserProfile {
  const profile = { ...stored, address_1: stored?.address1 || stored?.address_1, ...changes }
  return Object.fromEntries(
    sentProfileFields.filter((field) => profile[field]).map((field) => [field, profile[field]]),
  )
}

/** Changes the given fields of the user. Offline, the latest change waits in the queue. */
export const updateUser = createThunk({
  async onStart(given: Partial<User>, { api, dispatch, getState }) {
    const userId = given.id ?? requireUserId(getState())
    const stored = getUser(getState()).profile
    const changes = given.profile
      ? { ...given, profile: changeProfile(stored, given.profile) }
      : given
    // A bare id could also be that of a queued note or playlist. Only the chat's restore id comes
    // with the user's id, and so does not replace a form's change that is waiting.
    const filterValue = `user-${given.id ?? ''}`
    if (mustQueue(getState(), filterValue)) {
      const name = 'updateUser'
      dispatch(
        addActionToQueue({ action: name, args: [changes], filterActions: [name], filterValue }),
      )
    } else {
      // The restore id is sent unasked, so its failure is nobody's concern.
      await api.userUpdate(userId, changes, { suppressDialog: given.id !== undefined })
    }
    return changes
  },
  actions: [
    () => action('USER_START'),
    (user) => action('USER_SUCCESS', { user }),
    (error) => action('USER_FAILED', { error }),
  ],
  async onFail(_, error, { api, dispatch, getState }) {
    const { apiToken } = getUser(getState())
    if (!isRejection(error) || !apiToken) return
    // An edit that was made offline shows already, so the service's record replaces it.
    const check = await api.validateToken({ apiToken }).catch(() => undefined)
    if (!check?.user) return
    const { apiToken: _token, ...user } = check.user
    dispatch(action('USER_SUCCESS', { user }))
  },
})

/** The user's fields that were changed offline and have not reached the service yet. */
export const getWaitingEdits = ({ queue }: RootState): Partial<User> =>
  Object.fromEntries(
    queue.actions.flatMap(({ action, args: [changes] }) =>
      action === 'updateUser' && isRecord(changes) ? Object.entries(changes) : [],
    ),
  )

/** Deletes the account at the service; signing out afterwards is up to the caller. */
export const deleteUser = createThunk({
  onStart: (proof: AccountProof, { api }) => api.userDelete(proof),
  actions: [
    () => action('USER_DELETE_START'),
    () => action('USER_DELETE_SUCCESS'),
    (error) => action('USER_DELETE_FAILED', { error }),
  ],
})

export const forgotPassword = createThunk({
  onStart: (email: string, { api }) => api.passwordForgot(email),
  actions: [
    () => action('FORGOT_PASSWORD_START'),
    () => action('FORGOT_PASSWORD_SUCCESS'),
    (error) => action('FORGOT_PASSWORD_FAILED', { error }),
  ],
})

interface NewPassword {
  email: string
  oldPassword: string
  newPassword: string
  confirmNewPassword: string
}

export const resetPassword = createThunk({
  onStart: ({ confirmNewPassword, ...change }: NewPassword, { api }) =>
    api.passwordReset({ ...change, newPasswordConfirmation: confirmNewPassword }),
  actions: [
    () => action('RESET_PASSWORD_START'),
    () => action('RESET_PASSWORD_SUCCESS'),
    (error) => action('RESET_PASSWORD_FAILED', { error }),
  ],
})

/** The service keeps usage records by user, so a guest's is not sent. */
export const userTrackTunk = createThunk({
  async onStart(record: UsageRecord, { api, getState }) {
    const userId = getUserId(getState())
    if (userId !== undefined) await api.userTrack(userId, record)
  },
  actions: [
    () => action('USER_TRACK_START'),
    () => action('USER_TRACK_SUCCESS'),
    (error) => action('USER_TRACK_FAILED', { error }),
  ],
})
