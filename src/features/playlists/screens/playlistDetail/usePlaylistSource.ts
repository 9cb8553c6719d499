import { useEffect, useEffectEvent, useState } from 'react'

import type { RouteParams } from '@/core/routes'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { translatePlaylist } from '../../playlistActions'
import { useGetPlaylist } from '../../playlistHooks'

/** The playlist that the route names, or the translated copy that it asks for, which is made once. */
export function usePlaylistSource(params: RouteParams['PLAYLIST_DETAILS' | 'TEMPORARY_PLAYLIST']) {
  const dispatch = useAppDispatch()
  const translation = 'translation' in params ? params.translation : undefined
  const [copy, setCopy] = useState<{ id?: string; hasFailed?: boolean }>({})
  const source = useGetPlaylist('playlistId' in params ? params.playlistId : copy.id)

  async function translate() {
    if (!translation) return
    const outcome = await dispatch(translatePlaylist(translation))
    setCopy(outcome.ok ? { id: String(outcome.result.playlist.id) } : { hasFailed: true })
  }
  const translateOnOpening = useEffectEvent(() => void translate())
  useEffect(() => translateOnOpening(), [])

  function retry() {
    setCopy({})
    void translate()
  }
  useOnReconnect(() => copy.hasFailed && retry())

  return copy.hasFailed ? { ...source, hasFailed: true, retry } : source
}
