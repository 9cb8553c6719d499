import { action } from '@/core/actions'
import { type Failure, isTokenRefused } from '@/core/failure'
import type { User } from '@/core/records/user'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { chat } from '@/platform/chat/chat'
import type { Credentials, Registration } from '@/services/api/accountFunctions'
import { saveApiToken } from '@/store/shared/apiToken'
import { getDataOwnerId, getUser } from '@/store/shared/selectors'

import { dropStoredUser, forgetToken } from './logoutActions'
import { getWaitingEdits } from './userActions'

const VALIDATION_TIMEOUT = 10_000
const INVALID_USER = 'User not found or invalid'

/** Whether the service has rejected the user. False if it only failed to respond. */
export const isUserRejected = (error: Failure) =>
  isTokenRefused(error) || error.message === INVALID_USER

/** Saves the user's token. Deletes another user's data first, but gives a guest's to the user. */
async function admit(user: { id: number; apiToken: string }, { dispatch, getState }: ThunkContext) {
  const storedId = getDataOwnerId(getState())
  if (storedId !== undefined && storedId !== user.id) await dispatch(dropStoredUser())
  await saveApiToken(user.apiToken, user.id)
  if (getUser(getState()).isUnregistered) dispatch(action('GUEST_SIGNED_IN', { userId: user.id }))
}

/** Identifies the user to chat support, without waiting for the result. */
function setNotificationsUserData(_params: unknown, user: User) {
  void chat.identifyUser({
    externalId: String(user.id),
    restoreId: user.freshchatRestoreId,
    firstName: user.firstName ?? undefined,
    lastName: user.lastName ?? undefined,
    email: user.email,
  })
}

/** The provider's names are used where the account has none. */
type SignIn = Credentials & Pick<Registration, 'name' | 'firstName' | 'lastName'>

export const auth = createThunk({
  async onStart({ name, firstName, lastName, ...credentials }: SignIn, context): Promise<User> {
    const user = await context.api.login(credentials)
    await admit(user, context)
    return {
      ...user,
      name: user.name || name || '',
      firstName: user.firstName || firstName,
      lastName: user.lastName || lastName,
    }
  },
  actions: [
    () => action('LOGIN_START'),
    (user) => action('LOGIN_SUCCESS', { user }),
    (error) => action('LOGIN_FAILED', { error }),
  ],
  onSuccess: setNotificationsUserData,
})

export const registerUser = createThunk({
  async onStart(registration: Registration, context) {
    const { data: user } = await context.api.register(registration)
    await admit(user, context)
    return user
  },
  actions: [
    () => action('REGISTER_USER_START'),
    (user) => action('REGISTER_USER_SUCCESS', { user }),
    (error) => action('REGISTER_USER_FAILED', { error }),
  ],
  onSuccess: setNotificationsUserData,
})

export const validateUserToken = createThunk({
  async onStart(apiToken: string, context): Promise<User> {
    // Offline changes are being sent at the same time, so the response may lack them.
    const edits = getWaitingEdits(context.getState())
    const before = getUser(context.getState())
    const response = await withTimeout(context.api.validateToken({ apiToken }), VALIDATION_TIMEOUT)
    // The user may have signed out or changed their profile during the request.
    const present = getUser(context.getState())
    const isStillSignedIn = present.id !== undefined && present.apiToken === apiToken
    if (!response.valid || !response.user || !isStillSignedIn) throw new Error(INVALID_USER)
    const record = present === before ? { ...response.user, ...edits } : present
    const user = { ...record, apiToken: response.user.apiToken ?? apiToken }
    await admit(user, context)
    return user
  },
  actions: [
    () => action('VALIDATE_TOKEN_START'),
    (user) => action('VALIDATE_TOKEN_SUCCESS', user),
    (error) => action('VALIDATE_TOKEN_FAILED', { error }),
  ],
  onSuccess: setNotificationsUserData,
  onFail: (_token, error) => isTokenRefused(error) && forgetToken(),
})
