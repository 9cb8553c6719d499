/*
 * Renders the form for changing a password, with a button between its fields that requests a reset
 * e-mail. State, checks and actions come from useResetPassword. The field helper looks up value,
 * error and change handler by one name, so they cannot get mixed up between fields. The save
 * button and the last field's submit key both end in onSavePasswordPress.
 */
import { Button } from '@/components/controls/Button'
import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { PasswordField } from '@/components/fields/PasswordField'
import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { ButtonTypes } from '@/core/appTypes'
import { type TextKey, translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'

import { FormPage } from '../../FormPage'
import { passwordFieldNames, type PasswordFieldName, useResetPassword } from './useResetPassword'

export function ResetPassword() {
  const styles = useStyles()
  // isValid only disables the button. The submit key calls the handler regardless, which is why
  // the handler checks the form again itself.
  const { form, errors, isValid, isResetPasswordLoading, ...handlers } = useResetPassword()
  const { connectField } = useFieldFocus(passwordFieldNames)
  const title = translateText('resetPassword')

  useScreenTitle(title)

  // The name doubles as the testID, so renaming a form key also changes what tests look for. Props
  // written after the spread win, as onSubmitEditing does on the last field.
  const field = (name: PasswordFieldName, label: TextKey) => ({
    ...connectField(name),
    label: translateText(label),
    testID: name,
    value: form[name],
    onChangeText: (text: string) => handlers.onChange(name, text),
    helperText: getErrorHelperText(errors, name),
  })

  return (
    <FormPage>
      <PasswordField {...field('oldPassword', 'currentPassword')} autoComplete="current-password" />
      <Button
        testID="forgot-password"
        type={ButtonTypes.FLAT_LIGHT}
        text={translateText('forgotPassword')}
        analyticsName="forgotPassword"
        onPress={handlers.onForgotPasswordPress}
        style={styles.forgot}
      />
      <PasswordField {...field('newPassword', 'newPassword')} autoComplete="new-password" />
      <PasswordField
        {...field('confirmPassword', 'confirmPassword')}
        autoComplete="new-password"
        enterKeyHint="go"
        onSubmitEditing={() => void handlers.onSavePasswordPress()}
      />
      <Button
        testID="reset-password"
        type={ButtonTypes.RAISED_BRAND}
        text={title}
        analyticsName="resetPassword"
        disabled={!isValid}
        isLoading={isResetPasswordLoading}
        onPress={handlers.onSavePasswordPress}
        style={styles.save}
      />
    </FormPage>
  )
}

/**
 * The auto margin takes up the free height above the save button and so pushes it down.
 */
const useStyles = makeStyles(() => ({
  forgot: { alignSelf: 'flex-start', marginVertical: -vs(12), paddingHorizontal: ms(12) },
  save: { marginTop: 'auto' },
}))
