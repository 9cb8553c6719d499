/*
 * Holds the state of a form in which the user edits their account, and saves it. The form is
 * filled from the stored user at the first render only; after that, onChange merges each edit into
 * it. Saving validates first and moves the focus to an invalid field, or else sends what
 * toUserChanges makes of the form and the stored profile.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { showUnreportedFailure } from '@/components/showUnreportedFailure'
import { updateUser } from '@/features/session/userActions'
import { validate, type ValidationErrors } from '@/i18n/validation'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import {
  type AccountForm,
  editAccountConstraints,
  toAccountForm,
  toUserChanges,
} from './accountForm'

export function useEditAccountHooks() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const user = useGetUser()
  const isUpdating = useAppSelector(({ session }) => session.state.loading)
  const [form, setForm] = useState(() => toAccountForm(user))
  const [errors, setErrors] = useState<ValidationErrors<keyof AccountForm>>({})
  const { getFieldRef, focusFirstInvalid } = useFieldFocus()

  async function onSavePress() {
    const found = validate({ ...form, email: form.email.trim() }, editAccountConstraints)
    setErrors(found ?? {})
    if (found) return focusFirstInvalid(found)

    const outcome = await dispatch(updateUser(toUserChanges(form, user.profile)))
    // A failure keeps the screen and the typed texts. The focus check matters because the user may
    // have left during the request, and goBack would then close another screen.
    if (!outcome.ok) showUnreportedFailure(outcome.error)
    else if (navigation.isFocused()) navigation.goBack()
  }

  const onChange = (changes: Partial<AccountForm>) =>
    setForm((before) => ({ ...before, ...changes }))

  return { form, errors, getFieldRef, isUpdating, onChange, onSavePress }
}
