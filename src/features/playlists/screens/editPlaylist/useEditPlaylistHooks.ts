import { useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'

import { reportFailure } from '@/components/reportFailure'
import type { NewItem, Playlist } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { presence, validate } from '@/i18n/validation'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { createPlaylist, updatePlaylist } from '../../playlistActions'

const playlistConstraints = { name: [presence] }

/** The name of `playlist`, or without one of a new playlist, which may begin with `initItem`. */
export function useEditPlaylistHooks(playlist: Playlist | undefined, initItem?: NewItem) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  const [typedName, setName] = useState<string>()
  const [error, setError] = useState<string>()
  const [isSaving, setIsSaving] = useState(false)
  const isTaken = useRef(false)
  const shownName = typedName ?? playlist?.name ?? ''
  const name = shownName.trim()

  async function rename(playlistId: string) {
    const { ok } = await reportFailure(dispatch(updatePlaylist({ playlistId, name })))
    if (ok && navigation.isFocused()) navigation.goBack()
    return ok
  }

  async function create() {
    const items = initItem && [initItem]
    const outcome = await reportFailure(dispatch(createPlaylist({ name, items })))
    if (!outcome.ok || !navigation.isFocused()) return outcome.ok
    if (initItem) {
      const isOverPicker = navigation.getState().routes.at(-2)?.name === Routes.ADD_TO_PLAYLIST
      navigation.pop(isOverPicker ? 2 : 1)
    } else {
      const playlistId = String(outcome.result.playlist.id)
      navigation.replace(Routes.PLAYLIST_DETAILS, { playlistId, title: name })
    }
    return true
  }

  async function onSavePress() {
    const errors = validate({ name }, playlistConstraints)
    setError(errors?.name?.[0])
    if (errors || isTaken.current) return
    isTaken.current = true
    setIsSaving(true)
    // Stays taken after a success: the button can still be pressed while the screen closes.
    isTaken.current = await (playlist ? rename(playlist.id) : create())
    setIsSaving(false)
  }

  return { name: shownName, setName, error, isSaving, onSavePress }
}
