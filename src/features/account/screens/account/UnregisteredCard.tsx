import { LinearGradient } from 'expo-linear-gradient'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { Text } from '@/components/Text'
import { AuthTypes, ButtonTypes } from '@/core/appTypes'
import { loginSignUpOverflowLanguages } from '@/core/constants'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme as colors } from '@/theme/palettes'
import { ms, vs } from '@/theme/scale'

/** Invites a guest to sign in or up. It looks the same in light mode. */
export function UnregisteredCard() {
  const styles = useStyles()
  const from = isRTL() ? 1 : 0
  const isSignUpLong = useAppSelector(
    ({ settings }) => settings.userSetLanguage in loginSignUpOverflowLanguages,
  )

  const button = (type: AuthTypes, isWide: boolean) => ({
    forceDark: true,
    type: ButtonTypes.FLAT_LIGHT,
    text: translateText(type),
    onPress: () => navigate(Routes.AUTH_MODAL, { type }),
    style: [styles.button, isWide && styles.wide],
    children: (
      <Text variant="buttonText" numberOfLines={1} style={[styles.text, styles.label]}>
        {toCapitals(translateText(type))}
      </Text>
    ),
  })

  return (
    <LinearGradient
      colors={[colors.brand, colors.shade]}
      start={{ x: from, y: 0 }}
      end={{ x: 1 - from, y: 0 }}
      style={styles.card}
    >
      <View style={styles.texts}>
        <Text variant="headingSix" role="heading" style={styles.text}>
          {translateText('logInOrSignUp')}
        </Text>
        <Text variant="subtitleTwo" style={styles.text}>
          {translateText('youCanCreatePlaylistsPlans')}
        </Text>
      </View>
      <View style={styles.buttons}>
        <Button
          {...button(AuthTypes.LOG_IN, true)}
          testID="unregistered-card-log-in"
          analyticsName="accountUnregisteredLogIn"
        />
        <Button
          {...button(AuthTypes.SIGN_UP, isSignUpLong)}
          testID="unregistered-card-sign-up"
          analyticsName="accountUnregisteredSignUp"
        />
      </View>
    </LinearGradient>
  )
}

const useStyles = makeStyles(() => ({
  card: {
    marginHorizontal: layout.SCREEN_MARGIN,
    marginBottom: vs(8),
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.brand,
  },
  texts: { gap: vs(6), padding: ms(16), paddingBottom: vs(4) },
  text: { color: colors.text },
  // Labels that don't fit side by side ("Kirjaudu sisään", "Rekisteröidy") stand one below the other.
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    padding: ms(4),
  },
  button: { flexShrink: 1, marginVertical: 0, paddingHorizontal: ms(12) },
  wide: { flexGrow: 1, justifyContent: 'flex-end' },
  label: { flexShrink: 1, textTransform: 'uppercase', letterSpacing: 0.5 },
}))
