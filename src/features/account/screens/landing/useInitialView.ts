import { useEffect, useState } from 'react'

import { AuthTypes } from '@/core/appTypes'
import { getLastRoute } from '@/core/lastRoute'
import { enterApp, leaveApp, navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { whenIdle } from '@/core/utils/whenIdle'
import { withTimeout } from '@/core/utils/withTimeout'
import { setLanguage } from '@/features/session/languageActions'
import { setUnregisteredUser } from '@/features/session/logoutActions'
import { checkStoredUser, getIsOnline } from '@/features/session/startUpActions'
import { getUser } from '@/store/shared/selectors'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppStore } from '@/store/shared/storeHooks'

import { askBeforeLoss } from '../../signIn/askBeforeLoss'
import { reopenRoute } from './reopenRoute'

/** How long a stored user waits for a slow service to confirm them. */
const PATIENCE = 3000

/** Takes a stored user or guest straight into the app. Others choose between the three buttons. */
export function useInitialView() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const [isCheckingUser, setIsCheckingUser] = useState(() => {
    const { apiToken, isUnregistered } = getUser(store.getState())
    return !!apiToken || !!isUnregistered
  })

  useEffect(() => {
    dispatch(updateAppSettingsAction({ canShowMiniPlayer: false }))
    // Waits until the screen shows and the network state is known, which the fetch depends on.
    void Promise.all([whenIdle(), getIsOnline()]).then(() => dispatch(setLanguage()))
  }, [dispatch])

  useEffect(() => {
    if (!isCheckingUser) return
    const check = dispatch(checkStoredUser())
    const isStillSignedIn = () => !!getUser(store.getState()).apiToken
    const checkInTime = withTimeout(check, PATIENCE).catch(isStillSignedIn)
    void Promise.all([checkInTime, getLastRoute()]).then(([mayEnter, last]) => {
      if (mayEnter) enterApp(last && (() => reopenRoute(last)))
    })
    void check.then((mayEnter) => {
      if (mayEnter) return
      setIsCheckingUser(false)
      // A link, or the end of the wait above, may have opened the app already.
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
      if (store.getState().queue.actions.length === 0) return enterAsGuest()
      askBeforeLoss(enterAsGuest)
    },
  }
}
