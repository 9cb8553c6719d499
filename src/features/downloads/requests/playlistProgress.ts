import type { VerseRange } from '@/core/records/download'

// What the downloads tell the features above them, which keep the progress of their playlists.
declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYLIST_DOWNLOAD_START: { playlistId: string }
    /** The text of a passage is on the device. */
    PLAYLIST_DOWNLOAD_PROGRESS: { item: VerseRange }
    RESET_PLAYLIST_DOWNLOAD_PROGRESS: undefined
  }
}
