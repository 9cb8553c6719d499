import type { RouteParams } from '@/core/routes'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { translatePlaylist } from '../../playlistActions'
import { useGetPlaylist } from '../../playlistHooks'
import { useTranslatedCopy } from '../../translatedCopy'

/** The playlist that the route names, or the translated copy that it asks for, which is made once. */
export function usePlaylistSource(params: RouteParams['PLAYLIST_DETAILS' | 'TEMPORARY_PLAYLIST']) {
  const dispatch = useAppDispatch()
  const translation = 'translation' in params ? params.translation : undefined
  const copy = useTranslatedCopy(
    translation &&
      (async () => {
        const outcome = await dispatch(translatePlaylist(translation))
        return outcome.ok ? outcome.result.playlist.id : undefined
      }),
  )
  const source = useGetPlaylist('playlistId' in params ? params.playlistId : copy.id)
  return { ...source, hasFailed: copy.hasFailed || source.hasFailed }
}
