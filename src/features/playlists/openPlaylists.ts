import { createOpenIds } from '@/core/utils/createOpenIds'

/** The playlists that a mounted screen shows, which a list's first page must not drop. */
export const { get: getOpenPlaylistIds, hold: holdPlaylistOpen } = createOpenIds()
