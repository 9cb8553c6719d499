import { useEffect, useState } from 'react'

import { AuthTypes } from '@/core/appTypes'
import { getLastRoute } from '@/core/lastRoute'
import { enterApp, leaveApp, navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { whenIdle } from '@/core/utils/whenIdle'
import { setLanguage } from '@/features/session/languageActions'
import { setUnregisteredUser } from '@/features/session/logoutActions'
import { checkStoredUser, getIsOnline } from '@/features/session/startUpActions'
import { getUser } from '@/store/shared/selectors'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { reopenRoute } from './reopenRoute'

/** Lets a stored user or guest through to the app, and offers everybody else the three ways in. */
export function useInitialViewHooks() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  // Watched rather than read once: a slow device restores its user after this screen has opened.
  const isKnown = useAppSelector(
    ({ session: { user } }) => !!user.apiToken || !!user.isUnregistered,
  )
  // Once the choices are in use, any new user comes from one of them and needs no check.
  const [isChoosing, setIsChoosing] = useState(false)
  const isCheckingUser = isKnown && !isChoosing

  useEffect(() => {
    dispatch(updateAppSettingsAction({ canShowMiniPlayer: false }))
    // By then the screen shows, and the store knows whether the default Bibles can be fetched.
    void Promise.all([whenIdle(), getIsOnline()]).then(() => dispatch(setLanguage()))
  }, [dispatch])

  useEffect(() => {
    if (!isCheckingUser) return
    void Promise.all([dispatch(checkStoredUser()), getLastRoute()]).then(([mayEnter, last]) => {
      if (mayEnter) return enterApp(last && (() => reopenRoute(last)))
      setIsChoosing(true)
      // A link may have opened the app meanwhile, for a user whose token has now been rejected.
      const { id, isUnregistered } = getUser(store.getState())
      if (id === undefined && !isUnregistered) leaveApp()
    })
  }, [dispatch, store, isCheckingUser])

  function openAuth(type: AuthTypes) {
    setIsChoosing(true)
    navigate(Routes.AUTH, { type })
  }

  return {
    isCheckingUser,
    onSignUpPressed: () => openAuth(AuthTypes.SIGN_UP),
    onLogInPressed: () => openAuth(AuthTypes.LOG_IN),
    onCreateAccountLaterPressed() {
      setIsChoosing(true)
      void dispatch(setUnregisteredUser())
      enterApp()
    },
  }
}
