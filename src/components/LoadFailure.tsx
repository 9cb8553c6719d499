import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'

import { EmptyList } from './list/EmptyList'
import { NoConnectionScreen } from './NoConnectionScreen'

/** Shown in place of content that failed to load. Offline it says so and offers no retry. */
export function LoadFailure({ onRetry }: { onRetry: () => void }) {
  const { isConnected } = useHasConnection()
  if (!isConnected) return <NoConnectionScreen />
  return (
    <EmptyList
      hasImage={false}
      title={translateText('somethingWentWrong')}
      buttonProps={{ text: translateText('tryAgain'), onPress: onRetry }}
    />
  )
}
