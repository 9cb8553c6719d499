import { View } from 'react-native'

import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { Icon } from '../Icon'
import { Text } from '../Text'

/** Shown in place of content that needs a connection. */
export function NoConnectionScreen() {
  const styles = useStyles()
  const colors = useColors()
  return (
    <View style={styles.container} testID="no-connection">
      <Icon name="web" size={s(82)} color={colors.faintText} />
      <Text variant="headingFive" role="heading" style={styles.text}>
        {translateText('noNetworkConnection')}
      </Text>
      <Text variant="bodyTextTwo" style={styles.text}>
        {translateText('connectToANetworkTo')}
      </Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: vs(16),
    paddingHorizontal: s(40),
    // In a list it has no height to be centred in.
    paddingVertical: vs(72),
  },
  text: { textAlign: 'center' },
}))
