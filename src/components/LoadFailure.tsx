import type { StyleProp, ViewStyle } from 'react-native'

import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'

import { EmptyList } from './list/EmptyList'

interface Props {
  onRetry: () => void
  containerStyle?: StyleProp<ViewStyle>
}

/** Stands in for what could not be fetched. Offline it says so, and offers no futile retry. */
export function LoadFailure({ onRetry, containerStyle }: Props) {
  const { isConnected } = useHasConnection()
  return (
    <EmptyList
      hasImage={false}
      title={translateText(isConnected ? 'somethingWentWrong' : 'noNetworkConnection')}
      subtitle={isConnected ? undefined : translateText('connectToANetworkTo')}
      buttonProps={isConnected ? { text: translateText('tryAgain'), onPress: onRetry } : undefined}
      containerStyle={containerStyle}
    />
  )
}
