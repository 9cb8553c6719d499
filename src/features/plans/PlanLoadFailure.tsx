import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { translateText } from '@/i18n/translate'

/** Shown in place of a plan that failed to load. One that is gone offers no retry. */
export function PlanLoadFailure({ isGone }: { isGone: boolean }) {
  if (!isGone) return <LoadFailure />
  return <EmptyList hasImage={false} title={translateText('planDeleted')} />
}
