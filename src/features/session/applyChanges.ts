import type { SessionUser, User } from '@/core/records/user'
import { withoutEmpty } from '@/core/utils/withoutEmpty'

/** Merges the changes into the user, and those of the profile into the profile, without empty fields. */
export function applyChanges<Changed extends SessionUser>(
  user: Changed,
  { profile, ...fields }: Partial<User>,
): Changed {
  const changed = { ...user, ...fields }
  if (!profile) return changed
  return { ...changed, profile: withoutEmpty({ ...user.profile, ...profile }) }
}
