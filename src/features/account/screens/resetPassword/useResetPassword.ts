/*
 * Holds the texts of the password form and derives validity and visible errors from them on each
 * render. Once all three fields have held text at the same time, wasFilled stays true and errors
 * may show. Saving sends one request at a time, and success shows a message and leaves the screen
 * if it still has the focus.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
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

/** In their order on the screen. */
export const passwordFieldNames = ['oldPassword', 'newPassword', 'confirmPassword'] as const
export type PasswordFieldName = (typeof passwordFieldNames)[number]

/**
 * Applies to the new password and its confirmation. The old one only has to be present, so a
 * shorter existing password can still be replaced.
 */
const longEnough = minimumLength(8, 'thePasswordMustBeAt')
const constraints = {
  oldPassword: [presence],
  newPassword: [presence, longEnough],
  confirmPassword: [presence, equalTo('newPassword'), longEnough],
}

export function useResetPassword() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { email = '' } = useGetUser()
  const { resettingPassword, forgotPassword } = useAppSelector(({ session }) => session.state)
  const [form, setForm] = useState(emptyForm)
  const [wasFilled, setWasFilled] = useState(false)
  const found = validate(form, constraints)
  const isValid = !found

  // No complaints while the form is still being filled in, nor about a field that is typed anew.
  if (!wasFilled && Object.values(form).every(Boolean)) setWasFilled(true)
  // With all fields filled and "abc" as the new password, that field gets an error. Emptying it
  // hides the error, as form[name] is then falsy, but isValid stays false.
  const errors: ValidationErrors<PasswordFieldName> = {}
  for (const name of passwordFieldNames) {
    if (wasFilled && form[name] && found?.[name]) errors[name] = found[name]
  }

  const onChange = (field: PasswordFieldName, text: string) =>
    setForm((before) => ({ ...before, [field]: text }))

  async function onSavePasswordPress() {
    // The second condition keeps another press from sending the change twice while a request is
    // running.
    if (!isValid || resettingPassword) return
    // The action takes the confirmation as confirmNewPassword, so it is renamed here; the other
    // two keep their names.
    const { confirmPassword: confirmNewPassword, ...passwords } = form
    const outcome = await dispatch(resetPassword({ email, ...passwords, confirmNewPassword }))
    if (!outcome.ok) return showUnreportedFailure(outcome.error)
    show({ supportingText: translateText('passwordSuccessfullyChanged') })
    if (navigation.isFocused()) navigation.goBack()
  }

  function onForgotPasswordPress() {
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
