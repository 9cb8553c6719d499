import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { vs } from '@/theme/scale'

import { EmptyList } from '../list/EmptyList'
import { NoConnectionScreen } from './NoConnectionScreen'

interface Props {
  /** It follows the rows that did load, so it takes little room. */
  isFooter?: boolean
}

/** Shown in place of content that failed to load. Offline it says so and offers no retry. */
export function LoadFailure({ isFooter = false }: Props) {
  const { isConnected } = useHasConnection()
  if (!isConnected) return <NoConnectionScreen />
  return (
    <EmptyList
      hasImage={false}
      title={translateText('somethingWentWrong')}
      buttonProps={{ text: translateText('tryAgain'), onPress: retryFailed }}
      containerStyle={isFooter && { paddingTop: vs(24) }}
    />
  )
}
