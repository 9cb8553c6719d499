import type { SocialProviderTypes } from '@/core/appTypes'
import type { SessionUser } from '@/core/records/user'
import { withoutEmpty } from '@/core/utils/withoutEmpty'
import { chat } from '@/platform/chat/chat'

import type { SchemaName } from '../schemas'
import { path } from '../urls'
import {
  inSession,
  requestAppService,
  requestAsUser,
  PROJECT_ID as projectId,
  type ApiOptions,
  type GetApiToken,
} from '../requests'

type SocialIdentity = { socialProviderId: SocialProviderTypes; socialProviderUserId: string }

/** A provider's id of a person proves nothing without its signed identity token. */
export type SocialProof = SocialIdentity & { socialProviderToken: string }

export type Credentials = { email: string } & ({ password: string } | SocialProof)

export type Registration = Credentials & {
  subscribed?: boolean
  name?: string
  firstName?: string
  lastName?: string
}

/** What deleting an account takes: its password, or an identity that is linked to it. */
export type AccountProof = { password: string } | SocialIdentity

export type UsageRecord = { origin: string; country: string; language: string }

type PasswordChange = {
  email: string
  oldPassword: string
  newPassword: string
  newPasswordConfirmation: string
}

/** What a user can change of their record. */
function toSentUser({ profile, ...user }: SessionUser) {
  const { email, name, firstName, lastName, freshchatRestoreId } = user
  const { address1, city, state, zip, countryId, birthday, decisionName, decisionDate } =
    profile ?? {}
  const address = { address_1: address1, city, state, zip, countryId }
  return {
    ...withoutEmpty({ email, name, firstName, lastName, freshchatRestoreId }),
    profile: withoutEmpty({ ...address, birthday, decisionName, decisionDate }),
  }
}

export function accountFunctions(getApiToken: GetApiToken, options?: ApiOptions) {
  const send = requestAsUser(getApiToken, options)
  const post = <Name extends SchemaName = 'unread'>(
    path: string,
    body: object,
    options?: { schema?: Name; suppressDialog?: boolean },
  ) => requestAppService({ ...options, method: 'POST', path, body: { ...body, projectId } })

  return {
    login: (credentials: Credentials, { suppressDialog = false } = {}) =>
      inSession(getApiToken, () => post('login', credentials, { schema: 'login', suppressDialog })),

    register: (registration: Registration) =>
      inSession(getApiToken, () => post('users', registration, { schema: 'registration' })),

    passwordForgot: (email: string) => post('users/password/email', { email }),

    passwordReset: (change: PasswordChange) => post('users/password/reset', change),

    validateToken: ({ apiToken }: { apiToken: string }) =>
      inSession(getApiToken, () =>
        requestAppService({
          schema: 'tokenCheck',
          method: 'POST',
          path: 'token/validate',
          params: { userDetails: true, apiToken },
          suppressDialog: true,
        }),
      ),

    userUpdate: (userId: number, user: SessionUser, { suppressDialog = false } = {}) =>
      send({
        method: 'PUT',
        path: path`users/${userId}`,
        body: { projectId, ...toSentUser(user) },
        suppressDialog,
      }),

    userDelete: (proof: AccountProof) => send({ method: 'DELETE', path: 'users', body: proof }),

    accountsGet: (userId: number) =>
      send({ schema: 'accounts', path: 'accounts', params: { projectId, userId } }),

    accountCreate: (userId: number, proof: SocialProof) =>
      send({
        schema: 'account',
        method: 'POST',
        path: 'accounts',
        body: {
          projectId,
          userId,
          providerId: proof.socialProviderId,
          providerUserId: proof.socialProviderUserId,
          socialProviderToken: proof.socialProviderToken,
        },
      }),

    accountDelete: (userId: number, providerId: SocialProviderTypes) =>
      send({ method: 'DELETE', path: 'accounts', body: { projectId, userId, providerId } }),

    userTrack: (userId: number, track: UsageRecord) =>
      send({
        method: 'POST',
        path: path`user_track/${userId}`,
        body: { ...track, projectId },
        suppressDialog: true,
      }),

    sendReviewMessage: (text: string) => chat.sendMessage({ tag: 'user-feedback-review', text }),
  }
}
