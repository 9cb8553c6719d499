import { useLayoutEffect, useRef } from 'react'

import { Button } from '@/components/Button'
import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { TextField } from '@/components/fields/TextField'
import { ButtonTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { FormPage } from '../../FormPage'
import type { AccountForm } from './accountForm'
import { BirthdayField } from './BirthdayField'
import { CountryField } from './CountryField'
import { DeleteAccountButton } from './DeleteAccountButton'
import { useEditAccountHooks } from './useEditAccountHooks'

export function EditAccount({ navigation }: ScreenProps<'EDIT_ACCOUNT'>) {
  const styles = useStyles()
  const { form, errors, getFieldRef, isUpdating, onChange, onSavePress } = useEditAccountHooks()

  // Read at press time, so that typing does not re-render the navigator.
  const save = useRef(onSavePress)
  useLayoutEffect(() => {
    save.current = onSavePress
  })

  useLayoutEffect(() => {
    navigation.setOptions({
      title: translateText('editAccount'),
      headerRight: () => (
        <Button
          testID="edit-account-save"
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('save')}
          analyticsName="editAccountSave"
          isLoading={isUpdating}
          onPress={() => save.current()}
          style={styles.save}
        />
      ),
    })
  }, [navigation, isUpdating, styles])

  const field = (name: Exclude<keyof AccountForm, 'birthday'>, label: string) => ({
    label,
    testID: name,
    ref: getFieldRef(name),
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

const useStyles = makeStyles(() => ({ save: { marginVertical: 0, marginEnd: s(8) } }))
