import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import type { Failure } from '@/core/failure'
import { translateText } from '@/i18n/translate'

interface Props {
  /** Why the service will not send the playlist; a retry would not help. */
  refusal: Failure | undefined
}

/** Shown in place of a playlist that failed to load. */
export function PlaylistLoadFailure({ refusal }: Props) {
  if (!refusal) return <LoadFailure />
  const title = translateText(refusal.code === 404 ? 'playlistDeleted' : 'noContentAvailable')
  return <EmptyList hasImage={false} title={title} />
}
