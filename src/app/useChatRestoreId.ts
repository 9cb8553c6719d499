import { useEffect } from 'react'

import { updateUser } from '@/features/session/userActions'
import { chat } from '@/platform/chat/chat'
import { getUserId } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/** Saves the id of the user's support conversation in their account, for their other devices. */
export function useChatRestoreId() {
  const store = useAppStore()

  useEffect(
    () =>
      chat.onRestoreId((freshchatRestoreId) => {
        const id = getUserId(store.getState())
        if (id !== undefined) void store.dispatch(updateUser({ id, freshchatRestoreId }))
      }),
    [store],
  )
}
