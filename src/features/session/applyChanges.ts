import type { SessionUser, User } from '@/core/records/user'

/** Changes only the fields that are given, also within the profile, where empty ones are removed. */
export function applyChanges<Changed extends SessionUser>(
  user: Changed,
  { profile, ...fields }: Partial<User>,
): Changed {
  const changed = { ...user, ...fields }
  if (!profile) return changed
  const values = Object.entries({ ...user.profile, ...profile }).filter(([, value]) => value)
  return { ...changed, profile: Object.fromEntries(values) }
}
