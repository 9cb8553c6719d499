import type { SessionUser, User } from '@/core/records/user'
import { formatDate, parseStoredDate } from '@/i18n/dates'
import { emailAddress, matches, presence } from '@/i18n/validation'

export type AccountForm = ReturnType<typeof toAccountForm>

/** In their order on the screen, without those that open a picker. */
export const accountTextFields = [
  'firstName',
  'lastName',
  'email',
  'address',
  'city',
  'stateProvince',
  'zip',
] as const

export const editAccountConstraints = {
  firstName: [presence],
  lastName: [presence],
  email: [presence, emailAddress],
  zip: [matches(/^\d{5}(-\d{4})?$/)],
}

export const toAccountForm = ({ firstName, lastName, email, profile }: SessionUser) => ({
  firstName: firstName ?? '',
  lastName: lastName ?? '',
  email: email ?? '',
  country: profile?.countryId ?? '',
  address: profile?.address1 ?? '',
  city: profile?.city ?? '',
  stateProvince: profile?.state ?? '',
  zip: profile?.zip ?? '',
  birthday: parseStoredDate(profile?.birthday ?? ''),
})

function toFields(form: AccountForm) {
  // Keyboards add a space after an autocompleted word.
  const firstName = form.firstName.trim()
  const lastName = form.lastName.trim()
  const fields = { email: form.email.trim(), firstName, lastName, name: `${firstName} ${lastName}` }
  const profile = {
    address1: form.address,
    // The local day: as UTC it would move with every save.
    birthday: form.birthday && formatDate(form.birthday, 'yyyy-MM-dd 00:00:00'),
    city: form.city,
    countryId: form.country,
    state: form.stateProvince,
    zip: form.zip,
  }
  return { fields, profile }
}

const getDifference = <Fields extends object>(before: Fields, after: Fields) =>
  Object.fromEntries(
    Object.entries(after).filter(([name, value]) => value !== before[name as keyof Fields]),
  )

/**
 * What the user has changed in the form, if anything. The rest stays as the service has it, since another
 * device may have changed it meanwhile.
 */
export function getUserChanges(initial: AccountForm, form: AccountForm): Partial<User> | undefined {
  const [before, after] = [toFields(initial), toFields(form)]
  const fields = getDifference(before.fields, after.fields)
  const profile = getDifference(before.profile, after.profile)
  const hasProfile = Object.keys(profile).length > 0
  if (!hasProfile && Object.keys(fields).length === 0) return undefined
  return { ...fields, ...(hasProfile && { profile }) }
}
