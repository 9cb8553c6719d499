import { Asset } from 'expo-asset'
import type { AudioPlaylist } from 'expo-audio'
import { File, Paths } from 'expo-file-system'

import silence from '@/resources/sounds/silence.mp3'

import { locate } from '../files/locate'
import { isAndroid } from '../os/os'
import { toLocalPath } from './localUrl'
import type { AudioTrack } from './types'

type Source = Pick<AudioTrack, 'url' | 'type'>

/** A minute without sound. */
export const SILENCE: Source = { url: '', type: 'default' }

/** Android detects a stream only by its file extension, so it gets a playlist that points to it. */
function writePlaylist(url: string) {
  const name = url.replaceAll(/\W+/g, '-').slice(-150)
  const file = new File(Paths.cache, `${name}.m3u8`)
  file.create({ overwrite: true })
  file.writeSync(`#EXTM3U\n#EXT-X-STREAM-INF:BANDWIDTH=64000\n${url}\n`)
  return file.uri
}

function toUri({ url, type }: Source) {
  if (url === SILENCE.url) return Asset.fromModule(silence).uri
  const path = toLocalPath(url)
  if (path) return locate(path)
  return isAndroid && type === 'hls' && !/\.m3u8($|\?)/.test(url) ? writePlaylist(url) : url
}

export const firstSources = [{ uri: toUri(SILENCE) }]

/**
 * The system's own queue. It holds what has played, the present entry, what follows it, and silence. The
 * system goes on by itself at the end of an entry, and at "next" and "previous" on the lock screen, even
 * while the app is frozen. So `present`, the last entry that the app knows of, may not be the one that the
 * system plays (`player.currentIndex`).
 *
 * Change the queue only through these functions: on iOS, any other change restarts the playing entry.
 */
export function createSystemQueue(player: AudioPlaylist) {
  const urls = [SILENCE.url]

  const queue = {
    present: 0,
    getUrl: () => urls[queue.present],

    /** Replaces what follows the playing entry, beginning with the first difference. */
    setNext(tracks: readonly Source[]) {
      const next = [...tracks, SILENCE]
      const first = player.currentIndex + 1
      const same = next.findIndex(({ url }, step) => urls[first + step] !== url)
      if (same < 0) return
      while (urls.length > first + same) {
        urls.pop()
        player.remove(urls.length)
      }
      for (const source of next.slice(same)) {
        urls.push(source.url)
        player.add({ uri: toUri(source) })
      }
    },

    /** Goes on from the playing entry to this source. */
    goTo(source: Source) {
      const target = player.currentIndex + 1
      if (urls[target] !== source.url) queue.setNext(source === SILENCE ? [] : [source])
      queue.present = target
      // If the queue had run out, iOS has gone on to the new entry by itself.
      if (player.currentIndex < target) player.next()
    },
  }
  return queue
}
