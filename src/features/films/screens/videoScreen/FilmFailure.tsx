import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { AlertText } from '@/components/AlertText'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s } from '@/theme/scale'

export function FilmFailure({ onPress }: { onPress: () => void }) {
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  return (
    <View style={styles.container}>
      <AlertText variant="headingSix" style={styles.message}>
        {translateText(isConnected ? 'somethingWentWrong' : 'noNetworkConnection')}
      </AlertText>
      <Button
        type={ButtonTypes.RAISED_BRAND}
        text={translateText('tryAgain')}
        onPress={onPress}
        forceDark
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  container: { width: s(260), gap: s(8) },
  message: { textAlign: 'center', color: darkTheme.white },
}))
