import { action } from '@/core/actions'
import { type Failure, isTokenRefused, isUnanswered, SIGNED_OUT, toFailure } from '@/core/failure'
import type { User } from '@/core/records/user'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { chat } from '@/platform/chat/chat'
import type { Api } from '@/services/api'
import type { Credentials, Registration } from '@/services/api/accountFunctions'
import { saveApiToken } from '@/store/shared/apiToken'
import { getDataOwnerId, getUser } from '@/store/shared/selectors'

import { applyChanges } from './applyChanges'
import { dropStoredUser, forgetToken } from './logoutActions'
import { getWaitingEdits } from './userActions'

const VALIDATION_TIMEOUT = 10_000
const INVALID_USER = 'User not found or invalid'

/**
 * Whether a failed check of the token keeps the user out: the service has rejected them, or they have signed
 * out meanwhile. False if the service only failed to respond.
 */
export const isUserRejected = (error: Failure) =>
  isTokenRefused(error) || [INVALID_USER, SIGNED_OUT].includes(error.message)

/** The error of a sign-in that would drop another user's unsent changes: see `askBeforeLoss`. */
export const UNSENT_CHANGES = 'Changes of another user have not been sent'

/** Saves the user's token. Deletes another user's data first, but gives a guest's to the user. */
async function admit(user: { id: number; apiToken: string }, { dispatch, getState }: ThunkContext) {
  const storedId = getDataOwnerId(getState())
  if (storedId !== undefined && storedId !== user.id) {
    if (getState().queue.actions.length > 0) throw new Error(UNSENT_CHANGES)
    await dispatch(dropStoredUser())
  }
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

const toCredentials = (person: Registration): Credentials => {
  const { name, firstName, lastName, subscribed, ...credentials } = person
  return credentials
}

export const auth = createThunk({
  async onStart(person: Registration, context): Promise<User> {
    const user = await context.api.login(toCredentials(person))
    await admit(user, context)
    // The provider's names are used where the account has none.
    return {
      ...user,
      name: user.name || person.name || '',
      firstName: user.firstName || person.firstName,
      lastName: user.lastName || person.lastName,
    }
  },
  actions: [
    () => action('LOGIN_START'),
    (user) => action('LOGIN_SUCCESS', { user }),
    (error) => action('LOGIN_FAILED', { error }),
  ],
  onSuccess: setNotificationsUserData,
})

/** Signs in to the account that an earlier sign-up may have created. */
async function findAccount(person: Registration, api: Api) {
  try {
    return await api.login(toCredentials(person), { suppressDialog: true })
  } catch (error) {
    // Without a response it is still unknown whether the account exists.
    if (isUnanswered(toFailure(error))) throw error
    return undefined
  }
}

/** `mayBeStored` is set after a sign-up that the service may have accepted. */
type SignUp = Registration & { mayBeStored?: boolean }

export const registerUser = createThunk({
  async onStart({ mayBeStored, ...person }: SignUp, context): Promise<User> {
    const { api } = context
    const stored = mayBeStored && (await findAccount(person, api))
    const user = stored || (await api.register(person)).data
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
    if (!response.valid || !response.user) throw new Error(INVALID_USER)
    const present = getUser(context.getState())
    // The user may have changed their profile during the request.
    const hasChanged = present !== before && present.id !== undefined
    const record = hasChanged ? present : edits.reduce(applyChanges, response.user)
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
