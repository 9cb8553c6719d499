import * as v from 'valibot'

import type { SocialProviderTypes } from '@/core/appTypes'
import {
  key,
  label,
  nullish,
  number,
  openEnum,
  optional,
  record,
  text,
  type Infer,
} from './lenient'

/** A social sign-in identity linked to a user. */
export const providerAccountSchema = record({
  providerId: openEnum<SocialProviderTypes>(),
  /** The provider's own id of the person. */
  providerUserId: v.union([key, v.pipe(v.number(), v.transform(String))]),
  projectId: optional(number),
  createdAt: optional(text),
  updatedAt: optional(text),
})
export type ProviderAccount = Infer<typeof providerAccountSchema>

/** The next update could clear a value that is dropped here, so numbers are accepted too. */
const value = nullish(v.union([text, v.pipe(v.number(), v.transform(String))]))

const userProfileSchema = record({
  address1: value,
  city: value,
  state: value,
  zip: value,
  /** Two-letter country code. */
  countryId: value,
  birthday: value,
  decisionName: value,
  decisionDate: value,
})

export const userSchema = record({
  id: number,
  email: label,
  name: label,
  firstName: nullish(text),
  lastName: nullish(text),
  /** Never persisted with the record, so it is absent until the secure store has been read. */
  apiToken: optional(key),
  profile: nullish(userProfileSchema),
  freshchatRestoreId: nullish(text),
  isUnregistered: optional(v.undefined()),
})
export type User = Infer<typeof userSchema>

/** A guest is `{ isUnregistered: true }`; before that choice, and after sign-out, it is `{}`. */
type AnonymousUser = { isUnregistered?: true } & {
  [Field in Exclude<keyof User, 'isUnregistered'>]?: undefined
}

/** `user.id !== undefined` narrows this to a signed-in `User`. */
export type SessionUser = User | AnonymousUser

/** The owner of a playlist or plan. */
export const authorSchema = record({
  id: number,
  name: label,
})
export type Author = Infer<typeof authorSchema>
