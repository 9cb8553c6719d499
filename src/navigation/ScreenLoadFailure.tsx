import { useNavigation } from '@react-navigation/native'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { EmptyList } from '@/components/list/EmptyList'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { makeStyles } from '@/theme/makeStyles'

/** Shown in place of a screen whose chunk failed to load. That screen may have had no header. */
export function ScreenLoadFailure() {
  const styles = useStyles()
  const navigation = useNavigation()

  return (
    <View style={styles.screen} testID="screen-load-failure">
      <EmptyList
        hasImage={false}
        title={translateText('somethingWentWrong')}
        subtitle={translateText('connectToANetworkTo')}
        buttonProps={{ text: translateText('tryAgain'), onPress: retryFailed }}
        containerStyle={styles.message}
      />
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
  screen: { flex: 1, backgroundColor: colors.page },
  message: { flexGrow: 0, paddingBottom: 0 },
  back: { alignSelf: 'center', marginTop: 0 },
}))
