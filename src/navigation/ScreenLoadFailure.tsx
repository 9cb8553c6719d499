import { useNavigation } from '@react-navigation/native'
import { View } from 'react-native'

import { Button } from '@/components/Button'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

export function ScreenLoadFailure({ onRetry }: { onRetry: () => void }) {
  const styles = useStyles()
  const navigation = useNavigation()

  return (
    <View style={styles.screen} testID="screen-load-failure">
      <Text variant="headingSix" role="heading" style={styles.text}>
        {translateText('somethingWentWrong')}
      </Text>
      <Text variant="bodyTextTwo" color="sixtyPercentWhite" style={styles.text}>
        {translateText('connectToANetworkTo')}
      </Text>
      <Button type={ButtonTypes.RAISED_BRAND} text={translateText('tryAgain')} onPress={onRetry} />
      {navigation.canGoBack() && (
        <Button
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('back')}
          onPress={() => navigation.goBack()}
          style={styles.back}
        />
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: {
    flex: 1,
    justifyContent: 'center',
    padding: layout.SCREEN_MARGIN,
    backgroundColor: colors.black,
  },
  text: { marginBottom: vs(12), textAlign: 'center' },
  back: { marginTop: 0 },
}))
