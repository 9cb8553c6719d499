import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { updateUser } from '@/features/session/userActions'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import {
  type AccountForm,
  accountTextFields,
  editAccountConstraints,
  toAccountForm,
  toUserChanges,
} from './accountForm'

export function useEditAccount() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const user = useGetUser()
  const isUpdating = useAppSelector(({ session }) => session.state.loading)
  const [form, setForm] = useState(() => toAccountForm(user))
  const { errors, findErrors } = useFormErrors(
    { ...form, email: form.email.trim() },
    editAccountConstraints,
  )
  const { connectField, focusFirstInvalid } = useFieldFocus(accountTextFields)

  async function onSavePress() {
    const found = findErrors()
    if (found) return focusFirstInvalid(found)

    const outcome = await dispatch(updateUser(toUserChanges(form)))
    if (!outcome.ok) showUnreportedFailure(outcome.error)
    else if (navigation.isFocused()) navigation.goBack()
  }

  const onChange = (changes: Partial<AccountForm>) =>
    setForm((before) => ({ ...before, ...changes }))

  return { form, errors, connectField, isUpdating, onChange, onSavePress }
}
