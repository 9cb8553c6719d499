import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import type { Failure } from '@/core/failure'
import { translateText } from '@/i18n/translate'

interface Props {
  /** Why the service will not send the playlist; a retry would not help. */
  refusal: Failure | undefined
  retry: () => void
}

/** Shown in place of a playlist that failed to load. */
export function PlaylistLoadFailure({ refusal, retry }: Props) {
  if (!refusal) return <LoadFailure onRetry={retry} />
  const title = translateText(refusal.code === 404 ? 'playlistDeleted' : 'noContentAvailable')
  return <EmptyList hasImage={false} title={title} />
}
