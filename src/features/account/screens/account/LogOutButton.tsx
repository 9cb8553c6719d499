import { useState } from 'react'

import { Button } from '@/components/controls/Button'
import { ButtonTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { leaveApp } from '@/core/navigationRef'
import { inTurn } from '@/core/utils/inTurn'
import { withTimeout } from '@/core/utils/withTimeout'
import { whenWritten } from '@/features/annotations/writeAnnotation'
import { logout } from '@/features/session/logoutActions'
import { translateText } from '@/i18n/translate'
import { executeQueue } from '@/store/shared/queueActions'
import { useAppStore } from '@/store/shared/storeHooks'

/** How long a slow service may hold up the sign-out. */
const PATIENCE = 5000

/** Waits for updates that have begun: they first fetch their record, and could not be sent after the sign-out. */
const whenUpdated = () =>
  Promise.all(
    ['users/', 'playlists/', 'plans/'].map((path) => inTurn(path, () => Promise.resolve())),
  )

/** Signing out deletes unsent changes, so it sends them first. */
export function LogOutButton({ disabled }: { disabled: boolean }) {
  const { dispatch, getState } = useAppStore()
  const [isSending, setIsSending] = useState(false)

  function leave() {
    void dispatch(logout())
    leaveApp()
  }

  async function onPress() {
    setIsSending(true)
    const sending = Promise.all([whenWritten(), whenUpdated(), dispatch(executeQueue())])
    const [isWritten] = await withTimeout(sending, PATIENCE).catch(() => [])
    setIsSending(false)
    // A dialog has reported the failed write. The user may want to try again.
    if (isWritten === false) return
    if (isWritten && getState().queue.actions.length === 0) return leave()
    show({
      title: translateText('wouldYouLikeToSave'),
      cancelText: translateText('logOut'),
      confirmText: translateText('save'),
      onCancel: leave,
      onConfirm: () => void onPress(),
    })
  }

  return (
    <Button
      type={ButtonTypes.GHOST_LIGHT}
      text={translateText('logOut')}
      testID="account-log-out"
      analyticsName="accountLogOut"
      disabled={disabled}
      isLoading={isSending}
      onPress={onPress}
    />
  )
}
