import { useRef, useState } from 'react'

import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { AuthTypes, type SocialProviderTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { isUnanswered } from '@/core/failure'
import { enterApp } from '@/core/navigationRef'
import type { ScreenProps } from '@/core/screenProps'
import { playerReset } from '@/features/player/playerActions'
import { auth, registerUser, UNSENT_CHANGES } from '@/features/session/authActions'
import { dropStoredUser } from '@/features/session/logoutActions'
import { emailAddress, equalTo, presence, validate, type ValidationErrors } from '@/i18n/validation'
import type { Registration } from '@/services/api/accountFunctions'
import type { RootState } from '@/store/rootState'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { askBeforeLoss } from '../../signIn/askBeforeLoss'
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

const getIsBusy = ({ session: { state } }: RootState) => state.authorizing || state.registering

export function useAuthForm({ navigation, route }: ScreenProps<'AUTH' | 'AUTH_MODAL'>) {
  const { type = AuthTypes.LOG_IN, isModal = false } = route.params ?? {}
  const isSignUp = type === AuthTypes.SIGN_UP
  const store = useAppStore()
  const { dispatch } = store
  const isBusy = useAppSelector(getIsBusy)
  const isForgotPasswordLoading = useAppSelector(({ session }) => session.state.forgotPassword)
  const [openProvider, setOpenProvider] = useState<SocialProviderTypes>()
  /** The response of an earlier sign-up was lost, so the account may exist already. */
  const mayBeStored = useRef(false)
  const [form, setForm] = useState(emptyForm)
  const { connectField, focusFirstInvalid } = useFieldFocus<keyof AuthFormState>(
    isSignUp ? signUpFields : logInFields,
  )
  // Keyboards add a space after an autocompleted word.
  const email = form.email.trim()
  const { errors, findErrors } = useFormErrors(
    { ...form, email },
    isSignUp ? authConstraints : logInConstraints,
  )

  function enter() {
    if (!isModal) {
      dispatch(playerReset())
      enterApp()
    } else if (navigation.isFocused()) {
      navigation.goBack()
    }
  }

  async function send(person: Registration) {
    const outcome = await dispatch(
      isSignUp ? registerUser({ ...person, mayBeStored: mayBeStored.current }) : auth(person),
    )
    if (outcome.ok) return enter()

    if (isUnanswered(outcome.error)) mayBeStored.current = true
    if (outcome.error.message !== UNSENT_CHANGES) return showUnreportedFailure(outcome.error)
    askBeforeLoss(() => {
      void dispatch(dropStoredUser())
      void send(person)
    })
  }

  const handleAuthPress = useNoConnectionCallback(() => {
    if (isBusy) return
    const found = findErrors()
    if (found) return focusFirstInvalid(found)

    const { password, firstName, lastName, emailUpdates: subscribed } = form
    const name = firstName ? `${firstName} ${lastName}` : lastName
    void send({ email, password, subscribed, name, firstName, lastName })
  })

  async function signInWith(provider: SocialProviderTypes) {
    if (isBusy || openProvider) return
    setOpenProvider(provider)
    const identity = await dispatch(getSocialIdentity(provider))
    setOpenProvider(undefined)
    // The user has left the form meanwhile, or signs in by e-mail instead.
    if (!identity || !navigation.isFocused() || getIsBusy(store.getState())) return
    void send({ ...identity, subscribed: form.emailUpdates })
  }
  const onSocialPress = useNoConnectionCallback(
    (provider: SocialProviderTypes) => void signInWith(provider),
  )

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
    isForgotPasswordLoading,
    openProvider,
    onChange,
    handleAuthPress,
    onSocialPress,
    onForgotPasswordPress,
  }
}
