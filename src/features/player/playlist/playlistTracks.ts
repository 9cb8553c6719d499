import { config } from '@/config'
import type { Plan } from '@/core/records/plan'
import type { PlayerTrack } from '@/core/records/player'
import type { Playlist, PlaylistItem } from '@/core/records/playlist'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { log } from '@/core/utils/log'
import { appendApiKeyAndVersion } from '@/core/utils/mediaUtils'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import { verseKey } from '@/features/downloads/files/verseKey'
import { toVerseRange } from '@/features/downloads/requests/passageItems'
import { toLocalUrl, toLocalPath } from '@/platform/audio/localUrl'
import { files } from '@/platform/files/files'
import { path } from '@/services/urls'
import type { RootState } from '@/store/rootState'

import { buildTrack } from '../tracks/buildTrack'

type DownloadedVerses = RootState['downloads']['verses']

/** The URL of the item's downloaded audio, if the file exists. */
async function checkVerseFileExistence(item: PlaylistItem, verses: DownloadedVerses) {
  const range = toVerseRange(item)
  if (!verses[range.bibleId]?.[verseKey(range)]) return undefined
  try {
    const file = downloadPaths.verseAudio(range)
    return (await files.exists(file)) ? toLocalUrl(file) : undefined
  } catch (error) {
    log('Verse file not found', error)
    return undefined
  }
}

// Built only once, since parsing URLs is slow on phones.
const { search: KEY_AND_VERSION } = new URL(appendApiKeyAndVersion(config.platformUrl))

/** The URL of a passage's stream. Without verses it is that of the whole chapter. */
function getStream({ filesetId, bookId, chapterStart, verseStart, verseEnd }: PlaylistItem) {
  const passage = [filesetId, bookId, chapterStart, verseStart || '', verseEnd || ''].join('-')
  return config.platformUrl + path`/playlists/${passage}/item-hls` + KEY_AND_VERSION
}

/** For the track of an earlier launch: an update of the app may have changed the platform's key or URL. */
export const renewStream = (track: PlayerTrack) =>
  toLocalPath(track.url) ? track : { ...track, url: getStream(track as PlayerTrack & PlaylistItem) }

/** The track with its current URL, downloaded or streamed. The same object if that is unchanged. */
export async function withCurrentSource(track: PlayerTrack, verses: DownloadedVerses) {
  const item = track as PlayerTrack & PlaylistItem
  const range = toVerseRange(item)
  const record = verses[range.bibleId]?.[verseKey(range)]
  const isDownloaded = !!record && record.audio !== false
  if (isDownloaded === !!toLocalPath(track.url)) return track

  const url = (await checkVerseFileExistence(item, verses)) ?? getStream(item)
  return url === track.url ? track : buildTrack({ ...track, url })
}

const span = (first: number, last: number) =>
  !last || first === last ? `${first}` : `${first}-${last}`

interface Source {
  playlist: Playlist
  /** Given when the playlist is a day of this plan. */
  plan?: Plan
  verses: DownloadedVerses
  isConnected: boolean
}

/** The tracks of all playable items, in order. Offline these are only the downloaded ones. */
export async function generateTracksArray({ playlist, plan, verses, isConnected }: Source) {
  const tracks = await Promise.all(
    playlist.items.filter(hasItemAudio).map(async ({ verseText, itemTimestamps, ...item }) => {
      const { bookName, bibleVname, bibleName } = item.metadata
      const album = bookName || item.bookId
      const chapters = `${album} ${span(item.chapterStart, item.chapterEnd)}`
      return buildTrack({
        ...item,
        url: (await checkVerseFileExistence(item, verses)) ?? getStream(item),
        title:
          item.fullChapter || !item.verseStart
            ? chapters
            : `${chapters}:${span(item.verseStart, item.verseEnd)}`,
        album,
        artist: bibleVname || bibleName || item.bibleId,
        artwork: plan?.thumbnail || playlist.thumbnail,
        // Tracks are saved at every pause, so they have no texts, and only a reference to the plan.
        plan: plan ? { id: plan.id, startDate: plan.startDate } : false,
        planPlaylistId: plan ? playlist.id : false,
      })
    }),
  )
  return isConnected ? tracks : tracks.filter(({ url }) => toLocalPath(url))
}
