import { useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'

import { reportFailure } from '@/components/reportFailure'
import type { NewItem } from '@/core/records/playlist'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { addToPlaylist } from '../../playlistActions'

/** Adds a passage once, however often it is pressed, and closes the screen if that succeeds. */
export function useAddToPlaylist() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const isTaken = useRef(false)
  const [isAdding, setIsAdding] = useState(false)

  const add = useNoConnectionCallback(async (playlistId: string, item: NewItem) => {
    if (isTaken.current) return
    isTaken.current = true
    setIsAdding(true)
    const { ok } = await reportFailure(dispatch(addToPlaylist({ playlistId, item })))
    isTaken.current = ok
    setIsAdding(false)
    if (ok && navigation.isFocused()) navigation.goBack()
  })
  return { isAdding, add }
}
