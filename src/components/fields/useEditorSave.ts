import { useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'

import { show } from '@/core/dialog'
import { navigationRef } from '@/core/navigationRef'
import type { ScreenNavigation } from '@/core/screenProps'
import type { Outcome } from '@/core/thunkUtils'
import { translateText } from '@/i18n/translate'
import { useLeaveGuard } from '@/store/shared/hooks/useLeaveGuard'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

import { showUnreportedFailure } from '../failures/showUnreportedFailure'
import { useReopenAfterSignIn } from './useReopenAfterSignIn'

interface Editor {
  isUnsaved: boolean
  /** Sends what was typed. Returns nothing if it is invalid, which the editor shows. */
  save: () => Promise<Outcome> | void
  /** Opens the editor again with what was typed. */
  reopen: () => void
  /** What has failed, for a user who is on another screen by then. */
  title: string
  reopenText: string
}

/**
 * Saves what the user types, and asks before it would be lost, however the editor is closed. The editor
 * opens again if the save fails after that, and after the sign-in if the user's token had expired.
 */
export function useEditorSave({ isUnsaved, save, reopen, title, reopenText }: Editor) {
  const { getState } = useAppStore()
  const navigation = useNavigation<ScreenNavigation>()
  const [userId] = useState(() => getUserId(getState()))
  const [isSaving, setIsSaving] = useState(false)
  /** Set while the changes are sent, and once they are saved. */
  const isSent = useRef(false)
  const closeSaved = useReopenAfterSignIn(isUnsaved, reopen)

  /** Saves the changes, then calls `leave` to close the editor. */
  async function saveAnd(leave: () => void) {
    const saving = save()
    if (!saving) return
    const openerKey = navigation.getState().routes.at(-2)?.key
    isSent.current = true
    setIsSaving(true)
    const outcome = await saving
    isSent.current = outcome.ok
    setIsSaving(false)
    if (outcome.ok) return closeSaved(leave)
    if (navigation.isFocused()) return showUnreportedFailure(outcome.error)
    // After a sign-out, the next user must not see this text.
    if (getUserId(getState()) !== userId) return

    if (navigationRef.getCurrentRoute()?.key === openerKey) {
      showUnreportedFailure(outcome.error)
      return reopen()
    }
    show({
      title,
      supportingText: translateText('anUnknownErrorOccurredPlease'),
      confirmText: reopenText,
      cancelText: translateText('cancel'),
      onConfirm: reopen,
    })
  }

  useLeaveGuard(isUnsaved, (leave) => {
    if (isSent.current || getUserId(getState()) === undefined) return false
    show({
      title: translateText('wouldYouLikeToSave'),
      cancelText: translateText('no'),
      confirmText: translateText('save'),
      onCancel: leave,
      onConfirm: () => void saveAnd(leave),
    })
    return true
  })

  return { isSaving, onSavePress: () => saveAnd(() => navigation.goBack()) }
}
