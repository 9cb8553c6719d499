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
  getUserChanges,
  toAccountForm,
} from './accountForm'

export function useEditAccount() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const user = useGetUser()
  const isUpdating = useAppSelector(({ session }) => session.state.loading)
  const [initial] = useState(() => toAccountForm(user))
  const [form, setForm] = useState(initial)
  const changes = getUserChanges(initial, form)
  const { errors, findErrors } = useFormErrors(
    { ...form, email: form.email.trim() },
    editAccountConstraints,
  )
  const { connectField, focusFirstInvalid } = useFieldFocus(accountTextFields)

  async function onSavePress() {
    const found = findErrors()
    if (found) return focusFirstInvalid(found)

    const outcome = changes && (await dispatch(updateUser(changes)))
    if (outcome?.ok === false) showUnreportedFailure(outcome.error)
    else if (navigation.isFocused()) navigation.goBack()
  }

  const onChange = (changes: Partial<AccountForm>) =>
    setForm((before) => ({ ...before, ...changes }))

  return { form, errors, connectField, isUpdating, onChange, onSavePress }
}
