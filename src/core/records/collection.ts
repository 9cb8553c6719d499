import type { PlaylistDownload, WirePlaylist, WirePlaylistItem } from './playlist'

export interface Collection {
  id: number
  name: string
  thumbnailUrl: string | null
}

export interface WireCollectionPlaylist {
  playlistId: number
  name: string
  itemCount: number
  details: WirePlaylist
}

export interface WireCollectionDetail extends Collection {
  playlists?: WireCollectionPlaylist[]
}

export interface CollectionPlaylist extends WireCollectionPlaylist, PlaylistDownload {
  details: Omit<WirePlaylist, 'items'> & { items: (WirePlaylistItem & { downloaded?: boolean })[] }
}
