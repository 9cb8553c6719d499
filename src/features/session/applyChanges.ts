import type { SessionUser, User } from '@/core/records/user'

/** Merges the changes into the user, and those of the profile into the profile, without empty fields. */
export function applyChanges<Changed extends SessionUser>(
  user: Changed,
  { profile, ...fields }: Partial<User>,
): Changed {
  const changed = { ...user, ...fields }
  if (!profile) return changed
  const values = Object.entries({ ...user.profile, ...profile }).filter(([, value]) => value)
  return { ...changed, profile: Object.fromEntries(values) }
}
