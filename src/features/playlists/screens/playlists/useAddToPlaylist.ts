/*
 * Sends one passage to a chosen playlist and turns the outcome into either a step back or a
 * dialog. The `isAdding` flag follows the request, so that a button can show it as busy.
 */
import { useNavigation } from '@react-navigation/native'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { useSendOnce } from '@/components/controls/useSendOnce'
import { show } from '@/core/dialog'
import type { Failure } from '@/core/failure'
import type { NewItem } from '@/core/records/playlist'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { addToPlaylist } from '../../playlistActions'

/**
 * A 404 means that the chosen playlist is gone, which deserves a clearer message than a general
 * failure.
 */
function reportRefusal(error: Failure) {
  if (error.code === 404) show({ supportingText: translateText('playlistDeleted') })
  else showUnreportedFailure(error)
}

/** Adds a passage, and closes the screen if that succeeds. */
export function useAddToPlaylist() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { isSending, sendOnce } = useSendOnce()

  const add = useNoConnectionCallback((playlistId: string, item: NewItem) =>
    sendOnce(async () => {
      const outcome = await dispatch(addToPlaylist({ playlistId, item }))
      // The user may have left during the request, and going back would then close a different
      // screen. A failure is reported even so.
      if (outcome.ok && navigation.isFocused()) navigation.goBack()
      else if (!outcome.ok) reportRefusal(outcome.error)
      return outcome.ok
    }),
  )
  return { isAdding: isSending, add }
}
