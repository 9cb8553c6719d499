import type { ReactNode } from 'react'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { fireButtonTap } from '@/core/analytics'
import { AuthTypes, ButtonTypes, SocialProviderTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { AppleButton } from '@/platform/socialSignIn/AppleButton'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'

import { GoogleLogo } from '../../signIn/GoogleLogo'

const { APPLE, FB, GOOGLE } = SocialProviderTypes

interface Props {
  type: AuthTypes
  /** The provider whose sign-in page is open. */
  openProvider: SocialProviderTypes | undefined
  onPress: (provider: SocialProviderTypes) => void
}

export function SocialButtons({ type, openProvider, onPress }: Props) {
  const styles = useStyles()
  const isSignUp = type === AuthTypes.SIGN_UP
  const signInType = translateText(type)

  function press(provider: SocialProviderTypes) {
    fireButtonTap(`${provider}${isSignUp ? 'SignUp' : 'LogIn'}`)
    onPress(provider)
  }

  const renderButton = (provider: typeof GOOGLE | typeof FB, text: string, logo: ReactNode) => (
    <Button
      forceDark
      // Only for the colour of the spinner.
      type={provider === FB ? ButtonTypes.FLAT_LIGHT : ButtonTypes.RAISED_LIGHT}
      text={text}
      testID={`${provider}-sign-in`}
      isLoading={provider === openProvider}
      onPress={() => press(provider)}
      style={[styles.button, provider === FB ? styles.blue : styles.outlined]}
    >
      {logo}
      <Text variant="subtitleTwo" numberOfLines={2} style={[styles.label, styles[provider]]}>
        {text}
      </Text>
    </Button>
  )

  return (
    <View style={styles.buttons}>
      {AppleButton && (
        <AppleButton isSignUp={isSignUp} onPress={() => press(APPLE)} style={styles.button} />
      )}
      {renderButton(
        GOOGLE,
        translateText('withGoogle', { signInType }),
        <GoogleLogo size={ms(20)} />,
      )}
      {renderButton(
        FB,
        translateText('withFacebook', { signInType }),
        <Icon name="facebook" size={ms(24)} style={styles.facebook} />,
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  buttons: { gap: vs(12), marginTop: vs(4) },
  button: { height: vs(48), gap: ms(10), marginVertical: 0 },
  outlined: { borderWidth: 1, borderColor: colors.outline },
  blue: { backgroundColor: colors.facebookBlue },
  label: { flexShrink: 1, lineHeight: ms(20) },
  google: { color: colors.googleText },
  facebook: { color: colors.white },
}))
