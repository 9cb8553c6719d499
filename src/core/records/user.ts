import type { SocialProviderTypes } from '@/core/appTypes'

/** A social sign-in identity linked to a user. */
export interface ProviderAccount {
  providerId: SocialProviderTypes
  /** The provider's own id of the person. */
  providerUserId: string
  projectId?: number
  createdAt?: string
  updatedAt?: string
}

export interface UserProfile {
  /** The street as the service sends it. */
  address1?: string | null
  /** The street as the app sends it. */
  address_1?: string | null
  city?: string | null
  state?: string | null
  zip?: string | null
  /** Two-letter country code. */
  countryId?: string | null
  birthday?: string | null
  decisionName?: string | null
  decisionDate?: string | null
}

export interface User {
  id: number
  email: string
  name: string
  firstName?: string | null
  lastName?: string | null
  /** Never persisted with the record, so it is absent until the secure store has been read. */
  apiToken?: string
  accounts?: ProviderAccount[]
  profile?: UserProfile | null
  freshchatRestoreId?: string | null
  isUnregistered?: undefined
}

/** A guest is `{ isUnregistered: true }`; before that choice, and after sign-out, it is `{}`. */
export type AnonymousUser = { isUnregistered?: true } & {
  [Field in Exclude<keyof User, 'isUnregistered'>]?: undefined
}

/** `user.id !== undefined` narrows this to a signed-in `User`. */
export type SessionUser = User | AnonymousUser

/** The owner of a playlist or plan. */
export interface Author {
  id: number
  name: string
}
