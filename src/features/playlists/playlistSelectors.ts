import { AudioSourceTypes } from '@/core/appTypes'
import type { Playlist } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'

export const getUserPlaylist = ({ playlists }: RootState, playlistId: string | null | undefined) =>
  playlists.USER.playlists.find(({ id }) => id === playlistId)

export const getPlayingPlaylistId = ({ player, playlists }: RootState) =>
  player.mode === AudioSourceTypes.PLAYLIST ? playlists.currentPlaylistId : null

export const isAuthor = ({ user }: Pick<Playlist, 'user'>, userId: number | undefined) =>
  userId !== undefined && user?.id === userId

/** The user's list also holds playlists that were merely opened. */
export const isInLibrary = (playlist: Playlist, userId: number | undefined) =>
  isAuthor(playlist, userId) || playlist.following === true
