import { AudioSourceTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import type { RootState } from '@/store/rootState'

export const getUserPlaylist = ({ playlists }: RootState, playlistId: string | null | undefined) =>
  playlists.USER.playlists.find(({ id }) => id === playlistId)

export const getPlayingPlaylistId = ({ player, playlists }: RootState) =>
  player.mode === AudioSourceTypes.PLAYLIST ? playlists.currentPlaylistId : null

/** The playlist is gone, or is somebody else's draft. */
export const isRefused = ({ code }: Failure) => code === 404 || code === 403
