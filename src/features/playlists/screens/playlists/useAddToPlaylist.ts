import { useNavigation } from '@react-navigation/native'

import { reportFailure } from '@/components/failures/reportFailure'
import { useSendOnce } from '@/components/controls/useSendOnce'
import type { NewItem } from '@/core/records/playlist'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { addToPlaylist } from '../../playlistActions'

/** Adds a passage, and closes the screen if that succeeds. */
export function useAddToPlaylist() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { isSending, sendOnce } = useSendOnce()

  const add = useNoConnectionCallback((playlistId: string, item: NewItem) =>
    sendOnce(async () => {
      const { ok } = await reportFailure(dispatch(addToPlaylist({ playlistId, item })))
      if (ok && navigation.isFocused()) navigation.goBack()
      return ok
    }),
  )
  return { isAdding: isSending, add }
}
