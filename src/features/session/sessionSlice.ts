import type { Failure } from '@/core/failure'
import { isTokenRefused } from '@/core/failure'
import type { SessionUser, User } from '@/core/records/user'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { applyChanges } from './applyChanges'
import { initialLinkedAccounts, linkedAccountsTable, type LinkedAccounts } from './linkedAccounts'

type Failed = { error: Failure }

declare module '@/core/actions' {
  interface ActionPayloads {
    LOGIN_START: undefined
    LOGIN_SUCCESS: { user: User }
    LOGIN_FAILED: Failed
    REGISTER_USER_START: undefined
    REGISTER_USER_SUCCESS: { user: User }
    REGISTER_USER_FAILED: Failed
    FORGOT_PASSWORD_START: undefined
    FORGOT_PASSWORD_SUCCESS: undefined
    FORGOT_PASSWORD_FAILED: Failed
    RESET_PASSWORD_START: undefined
    RESET_PASSWORD_SUCCESS: undefined
    RESET_PASSWORD_FAILED: Failed
    USER_START: undefined
    /** Only the changed fields, within the profile too. */
    USER_SUCCESS: { user: Partial<User> }
    USER_FAILED: Failed
    USER_DELETE_START: undefined
    USER_DELETE_SUCCESS: undefined
    USER_DELETE_FAILED: Failed
    VALIDATE_TOKEN_START: undefined
    VALIDATE_TOKEN_SUCCESS: User
    VALIDATE_TOKEN_FAILED: Failed
    USER_TRACK_START: undefined
    USER_TRACK_SUCCESS: undefined
    USER_TRACK_FAILED: Failed
    USER_UNREGISTERED: undefined
    /** Precedes the success of the sign-in or registration, which names the user. */
    GUEST_SIGNED_IN: { userId: number }
    HANDLE_DEEP_LINK_USER: undefined
  }
}

const idle = {
  authorizing: false,
  forgotPassword: false,
  registering: false,
  resettingPassword: false,
}

type BusyFlag = keyof typeof idle

export interface SessionState {
  state: Record<BusyFlag, boolean>
  user: SessionUser
  /** The user whose token has expired. Their data and queue are kept for their return. */
  expiredUserId?: User['id']
  accounts: LinkedAccounts
}

export const initialState: SessionState = {
  state: idle,
  user: {},
  accounts: initialLinkedAccounts(),
}

const setBusy =
  (isBusy: boolean) =>
  (flag: BusyFlag) =>
  ({ state }: SessionState) => {
    state[flag] = isBusy
  }
const start = setBusy(true)
const finish = setBusy(false)

function setUser(session: SessionState, user: SessionUser) {
  // Another user's links would otherwise show until the new ones are loaded.
  if (user.id !== session.user.id) session.accounts = initialLinkedAccounts()
  session.user = { ...user }
  delete session.expiredUserId
}

const operationsTable = createReducer<SessionState>({
  LOGIN_START: start('authorizing'),
  LOGIN_SUCCESS: finish('authorizing'),
  LOGIN_FAILED: finish('authorizing'),
  REGISTER_USER_START: start('registering'),
  REGISTER_USER_SUCCESS: finish('registering'),
  REGISTER_USER_FAILED: finish('registering'),
  FORGOT_PASSWORD_START: start('forgotPassword'),
  FORGOT_PASSWORD_SUCCESS: finish('forgotPassword'),
  FORGOT_PASSWORD_FAILED: finish('forgotPassword'),
  RESET_PASSWORD_START: start('resettingPassword'),
  RESET_PASSWORD_SUCCESS: finish('resettingPassword'),
  RESET_PASSWORD_FAILED: finish('resettingPassword'),
})

const userTable = createReducer<SessionState>({
  LOGIN_SUCCESS: (session, { user }) => setUser(session, user),
  REGISTER_USER_SUCCESS: (session, { user }) => setUser(session, user),
  VALIDATE_TOKEN_SUCCESS: setUser,
  VALIDATE_TOKEN_FAILED(session, { error }) {
    const { id } = session.user
    if (!isTokenRefused(error) || id === undefined) return
    setUser(session, {})
    session.expiredUserId = id
  },
  USER_SUCCESS(session, { user: changes }) {
    const { user } = session
    // An update that finishes after sign-out must not sign that user in again.
    const isSameUser = user.id !== undefined && (changes.id ?? user.id) === user.id
    if (isSameUser) session.user = applyChanges(user, changes)
  },
  USER_UNREGISTERED: (session) => setUser(session, { isUnregistered: true }),
  HANDLE_DEEP_LINK_USER(session) {
    if (session.user.id === undefined) setUser(session, { isUnregistered: true })
  },
})

export const sessionReducer = processReducers(initialState, [
  operationsTable,
  userTable,
  linkedAccountsTable,
])
