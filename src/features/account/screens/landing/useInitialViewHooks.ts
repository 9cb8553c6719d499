import { useEffect, useState } from 'react'

import { AuthTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { getLastRoute } from '@/core/lastRoute'
import { enterApp, leaveApp, navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { whenIdle } from '@/core/utils/whenIdle'
import { withTimeout } from '@/core/utils/withTimeout'
import { setLanguage } from '@/features/session/languageActions'
import { setUnregisteredUser } from '@/features/session/logoutActions'
import { checkStoredUser, getIsOnline } from '@/features/session/startUpActions'
import { translateText } from '@/i18n/translate'
import { getUser } from '@/store/shared/selectors'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppStore } from '@/store/shared/storeHooks'

import { reopenRoute } from './reopenRoute'

/** How long a stored user waits for a slow service to confirm them. */
const PATIENCE = 3000

/** Lets a stored user or guest through to the app, and offers everybody else the three ways in. */
export function useInitialViewHooks() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const [isCheckingUser, setIsCheckingUser] = useState(() => {
    const { apiToken, isUnregistered } = getUser(store.getState())
    return !!apiToken || !!isUnregistered
  })

  useEffect(() => {
    dispatch(updateAppSettingsAction({ canShowMiniPlayer: false }))
    // By then the screen shows, and the store knows whether the default Bibles can be fetched.
    void Promise.all([whenIdle(), getIsOnline()]).then(() => dispatch(setLanguage()))
  }, [dispatch])

  useEffect(() => {
    if (!isCheckingUser) return
    const check = dispatch(checkStoredUser())
    const isStillHere = () => !!getUser(store.getState()).apiToken
    const whenPatienceEnds = withTimeout(check, PATIENCE).catch(isStillHere)
    void Promise.all([whenPatienceEnds, getLastRoute()]).then(([mayEnter, last]) => {
      if (mayEnter) enterApp(last && (() => reopenRoute(last)))
    })
    void check.then((mayEnter) => {
      if (mayEnter) return
      setIsCheckingUser(false)
      // The app may be open by now, by a link or because the service took long.
      const { id, isUnregistered } = getUser(store.getState())
      if (id === undefined && !isUnregistered) leaveApp()
    })
  }, [dispatch, store, isCheckingUser])

  function openAuth(type: AuthTypes) {
    navigate(Routes.AUTH, { type })
  }

  function enterAsGuest() {
    void dispatch(setUnregisteredUser())
    enterApp()
  }

  return {
    isCheckingUser,
    onSignUpPressed: () => openAuth(AuthTypes.SIGN_UP),
    onLogInPressed: () => openAuth(AuthTypes.LOG_IN),
    onCreateAccountLaterPressed() {
      // A user whose token has expired would lose what they wrote since they were last online.
      if (store.getState().queue.actions.length === 0) return enterAsGuest()
      show({
        title: translateText('wouldYouLikeToSave'),
        cancelText: translateText('no'),
        confirmText: translateText('logIn'),
        onCancel: enterAsGuest,
        onConfirm: () => openAuth(AuthTypes.LOG_IN),
      })
    },
  }
}
