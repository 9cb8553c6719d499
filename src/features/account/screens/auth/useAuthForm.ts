import { useState } from 'react'

import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { AuthTypes, type SocialProviderTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { enterApp } from '@/core/navigationRef'
import type { ScreenProps } from '@/core/screenProps'
import type { Outcome } from '@/core/thunkUtils'
import { playerReset } from '@/features/player/playerActions'
import { auth, registerUser } from '@/features/session/authActions'
import { emailAddress, equalTo, presence, validate, type ValidationErrors } from '@/i18n/validation'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getSocialIdentity } from '../../signIn/getSocialIdentity'
import { requestPasswordEmail } from '../../signIn/requestPasswordEmail'

const emptyForm = {
  email: '',
  password: '',
  firstName: '',
  lastName: '',
  confirmPassword: '',
  emailUpdates: false,
}

export type AuthFormState = typeof emptyForm
export type AuthErrors = ValidationErrors<keyof AuthFormState>

const emailConstraints = { email: [presence, emailAddress] }
const logInConstraints = { ...emailConstraints, password: [presence] }
const authConstraints = { ...logInConstraints, confirmPassword: [presence, equalTo('password')] }

const logInFields = ['email', 'password'] as const
const signUpFields = ['email', 'firstName', 'lastName', 'password', 'confirmPassword'] as const

export function useAuthForm({ navigation, route }: ScreenProps<'AUTH' | 'AUTH_MODAL'>) {
  const { type = AuthTypes.LOG_IN, isModal = false } = route.params ?? {}
  const isSignUp = type === AuthTypes.SIGN_UP
  const dispatch = useAppDispatch()
  const { authorizing, registering, forgotPassword } = useAppSelector(
    ({ session }) => session.state,
  )
  const [form, setForm] = useState(emptyForm)
  const { connectField, focusFirstInvalid } = useFieldFocus<keyof AuthFormState>(
    isSignUp ? signUpFields : logInFields,
  )
  const isBusy = authorizing || registering
  // Keyboards add a space after an autocompleted word.
  const email = form.email.trim()
  const { errors, findErrors } = useFormErrors(
    { ...form, email },
    isSignUp ? authConstraints : logInConstraints,
  )

  function finish(outcome: Outcome) {
    if (!outcome.ok) return showUnreportedFailure(outcome.error)
    if (!isModal) {
      dispatch(playerReset())
      enterApp()
    } else if (navigation.isFocused()) {
      navigation.goBack()
    }
  }

  const handleAuthPress = useNoConnectionCallback(() => {
    if (isBusy) return
    const found = findErrors()
    if (found) return focusFirstInvalid(found)

    const { password, firstName, lastName, emailUpdates: subscribed } = form
    const name = firstName ? `${firstName} ${lastName}` : lastName
    const operation = isSignUp
      ? registerUser({ email, password, subscribed, name, firstName, lastName })
      : auth({ email, password })
    void dispatch(operation).then(finish)
  })

  const onSocialPress = useNoConnectionCallback((provider: SocialProviderTypes) => {
    if (isBusy) return
    void getSocialIdentity(provider).then(async (identity) => {
      if (!identity) return
      const subscribed = form.emailUpdates
      finish(await dispatch(isSignUp ? registerUser({ ...identity, subscribed }) : auth(identity)))
    })
  })

  const onForgotPasswordPress = useNoConnectionCallback(() => {
    const message = validate({ email }, emailConstraints)?.email?.[0]
    if (message) show({ supportingText: message })
    else void dispatch(requestPasswordEmail(email))
  })

  const onChange = (changes: Partial<AuthFormState>) =>
    setForm((before) => ({ ...before, ...changes }))

  return {
    type,
    form,
    errors,
    connectField,
    isBusy,
    isForgotPasswordLoading: forgotPassword,
    onChange,
    handleAuthPress,
    onSocialPress,
    onForgotPasswordPress,
  }
}
