/*
 * Keeps the texts of the password form and its errors as two separate states. A change refreshes
 * the errors if it leaves all three fields filled, whereas isValid is worked out on each render.
 * Saving needs a valid form and no request under way; success shows a message and leaves the
 * screen if it still has the focus.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { showUnreportedFailure } from '@/components/showUnreportedFailure'
import { show } from '@/core/dialog'
import { resetPassword } from '@/features/session/userActions'
import { translateText } from '@/i18n/translate'
import {
  equalTo,
  minimumLength,
  presence,
  validate,
  type ValidationErrors,
} from '@/i18n/validation'
import { useGetUser } from '@/store/shared/hooks/useGetUser'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { requestPasswordEmail } from '../../signIn/requestPasswordEmail'

const emptyForm = { oldPassword: '', newPassword: '', confirmPassword: '' }

export type PasswordFieldName = keyof typeof emptyForm

const longEnough = minimumLength(8, 'thePasswordMustBeAt')
const constraints = {
  oldPassword: [presence],
  newPassword: [presence, longEnough],
  confirmPassword: [presence, equalTo('newPassword'), longEnough],
}

export function useResetPasswordHooks() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { email = '' } = useGetUser()
  const { resettingPassword, forgotPassword } = useAppSelector(({ session }) => session.state)
  const [form, setForm] = useState(emptyForm)
  const [errors, setErrors] = useState<ValidationErrors<PasswordFieldName>>({})
  // Independent of errors: in a new form with two fields filled, errors is still empty while this
  // is already false.
  const isValid = !validate(form, constraints)

  function onChange(field: PasswordFieldName, text: string) {
    // The state set below shows up only in the next render, so the check needs its own copy with
    // the new text.
    const changed = { ...form, [field]: text }
    setForm((before) => ({ ...before, [field]: text }))
    // No complaints while the form is still being filled in.
    if (Object.values(changed).every(Boolean)) setErrors(validate(changed, constraints) ?? {})
  }

  async function onSavePasswordPress() {
    if (!isValid || resettingPassword) return
    const { confirmPassword: confirmNewPassword, ...passwords } = form
    const outcome = await dispatch(resetPassword({ email, ...passwords, confirmNewPassword }))
    // After a failure the screen stays open with the typed passwords, so the user can correct them
    // and try again.
    if (!outcome.ok) return showUnreportedFailure(outcome.error)
    show({ supportingText: translateText('passwordSuccessfullyChanged') })
    if (navigation.isFocused()) navigation.goBack()
  }

  function onForgotPasswordPress() {
    // Does nothing while an earlier request is running. The thunk shows its own outcome, so the
    // result is not awaited.
    if (!forgotPassword) void dispatch(requestPasswordEmail(email))
  }

  return {
    form,
    errors,
    isValid,
    isResetPasswordLoading: resettingPassword,
    onChange,
    onSavePasswordPress,
    onForgotPasswordPress,
  }
}
