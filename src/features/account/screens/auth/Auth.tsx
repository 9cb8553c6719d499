import { View } from 'react-native'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { Text } from '@/components/Text'
import type { ScreenProps } from '@/core/screenProps'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'

import { FormPage } from '../../FormPage'
import { AuthFooter } from './AuthFooter'
import { AuthForm } from './AuthForm'
import { SocialButtons } from './SocialButtons'
import { useAuthForm } from './useAuthForm'

/** Signs in or up, from the landing screen or over the app. */
export function Auth(props: ScreenProps<'AUTH' | 'AUTH_MODAL'>) {
  const { type, form, errors, connectField, onChange, openProvider, onSocialPress, ...footer } =
    useAuthForm(props)
  const styles = useStyles()

  useScreenTitle(translateText(type))

  return (
    <FormPage contentStyle={styles.content} testID="authContainer">
      <SocialButtons type={type} openProvider={openProvider} onPress={onSocialPress} />
      <View style={styles.separator}>
        <View style={styles.line} />
        <Text variant="caption" color="secondaryText" style={styles.or}>
          {toCapitals(translateText('or'))}
        </Text>
        <View style={styles.line} />
      </View>
      <AuthForm
        type={type}
        form={form}
        errors={errors}
        connectField={connectField}
        onChange={onChange}
        onSubmit={footer.handleAuthPress}
      />
      <AuthFooter type={type} {...footer} />
    </FormPage>
  )
}

const useStyles = makeStyles((colors) => ({
  content: { gap: 0, paddingTop: 0 },
  separator: { flexDirection: 'row', alignItems: 'center', gap: ms(16), marginVertical: vs(20) },
  line: { flex: 1, height: 1, backgroundColor: colors.outline },
  or: { textTransform: 'uppercase' },
}))
