import { Pressable } from 'react-native'

import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { PasswordField } from '@/components/fields/PasswordField'
import { TextField } from '@/components/fields/TextField'
import type { useFieldFocus } from '@/components/fields/useFieldFocus'
import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { AuthTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import type { AuthErrors, AuthFormState } from './useAuthForm'

interface Props {
  type: AuthTypes
  form: AuthFormState
  errors: AuthErrors
  connectField: ReturnType<typeof useFieldFocus<keyof AuthFormState>>['connectField']
  onChange: (changes: Partial<AuthFormState>) => void
  onSubmit: () => void
}

export function AuthForm({ type, form, errors, connectField, onChange, onSubmit }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const isSignUp = type === AuthTypes.SIGN_UP

  const field = (name: Exclude<keyof AuthFormState, 'emailUpdates'>) => ({
    ...connectField(name),
    label: translateText(name),
    testID: name,
    value: form[name],
    onChangeText: (text: string) => onChange({ [name]: text }),
    error: name in errors,
    helperText: getErrorHelperText(errors, name),
    containerStyle: styles.field,
  })

  return (
    <>
      <TextField
        {...field('email')}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        inputMode="email"
      />
      {isSignUp ? (
        <>
          <TextField {...field('firstName')} autoCapitalize="words" autoComplete="given-name" />
          <TextField {...field('lastName')} autoCapitalize="words" autoComplete="family-name" />
          <PasswordField {...field('password')} autoComplete="new-password" />
          <PasswordField {...field('confirmPassword')} autoComplete="new-password" />
          <Pressable
            role="checkbox"
            aria-checked={form.emailUpdates}
            testID="emailUpdates"
            onPress={() => onChange({ emailUpdates: !form.emailUpdates })}
            style={styles.consent}
          >
            <Text variant="caption" color="bodyText" style={styles.consentText}>
              {translateText('iWouldLikeToReceive')}
            </Text>
            <Icon
              name={form.emailUpdates ? 'check-box' : 'check-box-outline-blank'}
              color={form.emailUpdates ? colors.brand : colors.secondaryText}
            />
          </Pressable>
        </>
      ) : (
        <PasswordField
          {...field('password')}
          autoComplete="current-password"
          enterKeyHint="go"
          onSubmitEditing={onSubmit}
        />
      )}
    </>
  )
}

const useStyles = makeStyles(() => ({
  field: { marginBottom: vs(24) },
  consent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ms(16),
    marginTop: vs(12),
    marginBottom: vs(12),
  },
  consentText: { flex: 1 },
}))
