import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { AlertText } from '@/components/AlertText'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

export interface ClipsLoad {
  isLoading: boolean
  hasFailed: boolean
}

interface Props {
  load: ClipsLoad
  language?: string
  /** A film without clips can still be played as a whole. */
  hasWholeFilm: boolean
}

/** Stands in for the list while it is loading, has failed or is empty. */
export function NoClips({ load: { isLoading, hasFailed }, language, hasWholeFilm }: Props) {
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  if (isLoading) return <LoadingIndicator containerStyle={styles.loading} />

  const failure = isConnected ? 'somethingWentWrong' : 'noNetworkConnection'
  return (
    <View style={styles.container}>
      {!!language && (
        <Text variant="subtitleTwo" color="secondaryText">
          {language}
        </Text>
      )}
      {!hasWholeFilm && (
        <AlertText variant="headingSix" style={styles.message}>
          {translateText(hasFailed ? failure : 'noContentAvailable')}
        </AlertText>
      )}
      {hasFailed && isConnected && (
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('tryAgain')}
          onPress={retryFailed}
        />
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  loading: { flex: 0, minHeight: vs(280) },
  container: { paddingTop: vs(28), paddingHorizontal: layout.SCREEN_MARGIN },
  message: { marginTop: vs(40), marginBottom: vs(16), textAlign: 'center' },
}))
