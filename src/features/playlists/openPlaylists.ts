const openIds: string[] = []

/** The playlists that a mounted screen shows, which a list's first page must not drop. */
export const getOpenPlaylistIds = () => [...openIds]

/** Marks the playlist as open until the returned function is called. */
export function holdPlaylistOpen(playlistId: string) {
  openIds.push(playlistId)
  return () => void openIds.splice(openIds.indexOf(playlistId), 1)
}
