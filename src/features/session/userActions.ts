import { action } from '@/core/actions'
import { isRejection, isTokenRefused, isUnanswered, SIGNED_OUT, toFailure } from '@/core/failure'
import type { User } from '@/core/records/user'
import { createThunk, type AppThunk, type ThunkContext } from '@/core/thunkUtils'
import { inTurn } from '@/core/utils/inTurn'
import { isRecord } from '@/core/utils/isRecord'
import { withoutEmpty } from '@/core/utils/withoutEmpty'
import type { AccountProof, UsageRecord } from '@/services/api/accountFunctions'
import type { RootState } from '@/store/rootState'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import { getApiToken, getUser, getUserId, requireUserId } from '@/store/shared/selectors'

import { applyChanges } from './applyChanges'

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    updateUser: Partial<User>
  }
}

/** For how long after an update the service may still respond with the record from before it. */
const READ_DELAY = 10_000

/** What this device has saved in that time. */
let saved: { userId: number; time: number; changes: Partial<User> }[] = []

/**
 * An update may clear what it leaves out. So the whole record is sent: as the service has it now, with what other
 * devices have changed, and with these changes on top.
 */
const saveChanges = (userId: number, changes: Partial<User>, { api, getState }: ThunkContext) =>
  inTurn(`users/${userId}/`, async () => {
    // Somebody else may have signed in while this waited.
    if (getUserId(getState()) !== userId) throw new Error(SIGNED_OUT)
    const recent = saved.filter(
      (one) => one.userId === userId && one.time > Date.now() - READ_DELAY,
    )
    const apiToken = getApiToken(getState())
    const check = await api.validateToken({ apiToken }).catch((error: unknown) => {
      const failure = toFailure(error)
      // If the service refuses the token, its response to the update says so to the user.
      if (!isTokenRefused(failure) && !isRejection(failure)) throw error
    })
    // The service may lack the names that came with a social sign-in.
    const received = { ...getUser(getState()), ...withoutEmpty(check?.user ?? {}) }
    const record = recent.reduce((user, one) => applyChanges(user, one.changes), received)
    // The user need not hear of a failed change that the app has made by itself.
    const options = { suppressDialog: changes.id !== undefined }
    await api.userUpdate(userId, applyChanges(record, changes), options)
    saved = [...recent, { userId, time: Date.now(), changes }]
  })

/** Changes the given fields of the user, at the service too. Offline, the change waits in the queue. */
export const updateUser = createThunk({
  async onStart(changes: Partial<User>, context) {
    const { dispatch, getState } = context
    const userId = changes.id ?? requireUserId(getState())
    // The prefix keeps the id apart from those of queued notes and playlists. Only changes that the app
    // makes by itself contain the user's id, so a form's change does not wait behind them.
    const filterValue = `user-${changes.id ?? ''}`
    if (mustQueue(getState(), filterValue)) {
      dispatch(addActionToQueue({ action: 'updateUser', args: [changes], filterValue }))
    } else {
      await saveChanges(userId, changes, context)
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
    if (check?.user) dispatch(action('VALIDATE_TOKEN_SUCCESS', { ...check.user, apiToken }))
  },
})

/** The changes that were made offline and have not reached the service yet, the latest last. */
export const getWaitingEdits = ({ queue }: RootState): Partial<User>[] =>
  queue.actions.flatMap(({ action, args: [changes] }) =>
    action === 'updateUser' && isRecord(changes) ? [changes] : [],
  )

/** Whether the service refuses the user's token. Any other response, or none, proves nothing. */
export const hasLostToken = (): AppThunk<Promise<boolean>> => (_dispatch, getState, api) =>
  api.validateToken({ apiToken: getApiToken(getState()) }).then(
    ({ valid }) => !valid,
    (error: unknown) => isTokenRefused(toFailure(error)),
  )

/** Deletes the account at the service; signing out afterwards is up to the caller. */
export const deleteUser = createThunk({
  async onStart(proof: AccountProof, context) {
    try {
      await context.api.userDelete(proof)
    } catch (error) {
      const failure = toFailure(error)
      // If only the response was lost, the account is gone, and its token with it.
      const mayBeGone = isUnanswered(failure) && failure.message !== SIGNED_OUT
      if (!mayBeGone || !(await context.dispatch(hasLostToken()))) throw error
    }
  },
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
