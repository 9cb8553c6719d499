import { translateText } from '@/i18n/translate'

import { TextField, type TextFieldProps } from './TextField'

export function PasswordField({
  label = translateText('password'),
  ...props
}: Omit<TextFieldProps, 'label'> & { label?: string }) {
  return (
    <TextField
      label={label}
      testID="password"
      autoCapitalize="none"
      secureTextEntry
      spellCheck={false}
      textContentType="password"
      {...props}
    />
  )
}
