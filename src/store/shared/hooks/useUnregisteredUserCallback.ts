import { useCallback } from 'react'

import { AuthTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'

import { getIsGuest } from '../selectors'
import { useAppStore } from '../storeHooks'

const showSignInDialog = () =>
  show({
    title: translateText('logInOrSignUp'),
    supportingText: translateText('youCanCreatePlaylistsPlans'),
    cancelText: translateText('logIn'),
    confirmText: translateText('signUp'),
    onCancel: () => navigate(Routes.AUTH_MODAL, { type: AuthTypes.LOG_IN }),
    onConfirm: () => navigate(Routes.AUTH_MODAL, { type: AuthTypes.SIGN_UP }),
  })

/** Wraps the callback: for a guest it is not called, and a dialog offers to sign in. */
export function useUnregisteredUserCallback<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
) {
  const store = useAppStore()
  return useCallback(
    (...args: Args) => {
      if (!getIsGuest(store.getState())) return callback(...args)
      showSignInDialog()
      return undefined
    },
    [callback, store],
  )
}
