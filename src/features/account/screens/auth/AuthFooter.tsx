import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { config } from '@/config'
import { AuthTypes, ButtonTypes } from '@/core/appTypes'
import { type TextKey, translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

interface Props {
  type: AuthTypes
  isBusy: boolean
  isForgotPasswordLoading: boolean
  handleAuthPress: () => void
  onForgotPasswordPress: () => void
}

export function AuthFooter({ type, ...props }: Props) {
  const styles = useStyles()

  const renderLink = (label: TextKey, url: string) => (
    <Text role="link" color="text" onPress={() => openUrl(url)} style={styles.link}>
      {translateText(label)}
    </Text>
  )

  return (
    <>
      <Button
        type={ButtonTypes.RAISED_BRAND}
        text={translateText(type)}
        testID="login-signup"
        analyticsName="logIn"
        isLoading={props.isBusy}
        onPress={props.handleAuthPress}
      />
      {type === AuthTypes.LOG_IN ? (
        <Button
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('forgotPassword')}
          testID="forgot-password"
          analyticsName="forgotPassword"
          isLoading={props.isForgotPasswordLoading}
          onPress={props.onForgotPasswordPress}
          style={styles.forgot}
        />
      ) : (
        <View testID="privacyAndTerms" style={styles.terms}>
          <Text variant="caption" color="secondaryText" style={styles.centered}>
            {translateText('byCreatingAnAccountYou')}
          </Text>
          <Text variant="caption" color="secondaryText" testID="hyperlink" style={styles.centered}>
            {renderLink('privacyPolicy', config.privacyPolicyUrl)}
            {' & '}
            {renderLink('termsOfUse', config.termsOfUseUrl)}
          </Text>
        </View>
      )}
    </>
  )
}

const useStyles = makeStyles(() => ({
  forgot: { marginTop: 0 },
  terms: { gap: vs(4), marginVertical: vs(8) },
  centered: { textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
}))
