import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { TextField } from '@/components/fields/TextField'
import { useSaveButton } from '@/components/header/useSaveButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'

import { FormPage } from '../../FormPage'
import type { accountTextFields } from './accountForm'
import { BirthdayField } from './BirthdayField'
import { CountryField } from './CountryField'
import { DeleteAccountButton } from './DeleteAccountButton'
import { useEditAccount } from './useEditAccount'

export function EditAccount(props: ScreenProps<'EDIT_ACCOUNT'>) {
  const { form, errors, connectField, isSaving, onChange, onSavePress } = useEditAccount(props)

  useScreenTitle(translateText('editAccount'))
  useSaveButton({
    testID: 'edit-account-save',
    analyticsName: 'editAccountSave',
    isSaving,
    onPress: onSavePress,
  })

  const field = (name: (typeof accountTextFields)[number], label: string) => ({
    ...connectField(name),
    label,
    testID: name,
    value: form[name],
    onChangeText: (text: string) => onChange({ [name]: text }),
    error: name in errors,
    helperText: getErrorHelperText(errors, name),
    autoCapitalize: 'words' as const,
  })

  return (
    <FormPage>
      <TextField
        {...field('firstName', `${translateText('firstName')}*`)}
        autoComplete="given-name"
      />
      <TextField
        {...field('lastName', `${translateText('lastName')}*`)}
        autoComplete="family-name"
      />
      <TextField
        {...field('email', `${translateText('email')}*`)}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        inputMode="email"
      />
      <CountryField code={form.country} onChange={(country) => onChange({ country })} />
      <TextField {...field('address', translateText('address'))} autoComplete="street-address" />
      <TextField {...field('city', translateText('city'))} />
      <TextField {...field('stateProvince', translateText('stateprovince'))} />
      <TextField {...field('zip', translateText('postalCode'))} inputMode="numeric" maxLength={5} />
      <BirthdayField birthday={form.birthday} onChange={(birthday) => onChange({ birthday })} />
      <DeleteAccountButton />
    </FormPage>
  )
}
