import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { useGetBook } from '@/features/bible/bibleHooks'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'

/** Says why there is no grid of chapters. */
export function MissingBook({ load }: { load: Omit<ReturnType<typeof useGetBook>, 'book'> }) {
  const { books, bookLoading, hasFailed } = load
  const { isConnected } = useHasConnection()

  if (bookLoading) return <LoadingIndicator />
  if (hasFailed || (!isConnected && books.length === 0)) return <LoadFailure />
  return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
}
