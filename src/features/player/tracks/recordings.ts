import type { FileSetTypes } from '@/core/appTypes'
import type { AudioKind, VerseTimestamp } from '@/core/records/chapter'
import { log } from '@/core/utils/log'
import { appendApiKeyAndVersion } from '@/core/utils/mediaUtils'
import type { OnlineAudio } from '@/features/bible/content/chapterContentHooks'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import type { OpenedChapter } from '@/features/downloads/files/useGetDownloadedChapter'
import { toLocalUrl } from '@/platform/audio/localUrl'

import type { VerseStart } from '../chapter/playingVerse'

/** One recording of a chapter, streamed or downloaded. */
export interface Recording {
  kind: AudioKind
  /** The URL that is played. */
  path: string
  duration: number
  artwork?: string | null
  /** A download does not keep its fileset's type. */
  fileset: { id: string; type?: FileSetTypes }
  /** The timestamps downloaded with it; without any, they are fetched from the platform. */
  verseStarts?: VerseStart[]
}

export const toVerseStarts = (timestamps: VerseTimestamp[]): VerseStart[] =>
  timestamps.map(({ verseStart, timestamp }) => ({
    verse: parseInt(String(verseStart), 10) || 0,
    start: timestamp,
  }))

export function fromPlatform(kind: AudioKind, audio?: OnlineAudio): Recording | undefined {
  if (!audio?.path) return undefined
  return {
    kind,
    path: audio.path.includes('mp3') ? audio.path : appendApiKeyAndVersion(audio.path),
    duration: audio.duration ?? 0,
    artwork: audio.thumbnail,
    fileset: audio.fileset,
  }
}

/** The stored path may name a folder of an earlier installation; only its last name counts. */
function locate({ bibleId, bookId, id: chapter, processed }: OpenedChapter, storedPath: string) {
  const place = { bibleId, bookId, chapter }
  const name = storedPath.split('/').at(-1)
  const isInOlderTree = name !== 'audio.mp3' && !processed
  return isInOlderTree ? downloadPaths.oldFile(place, name) : downloadPaths.audio(place, name)
}

function getStoredStarts({ text, timestamps }: OpenedChapter, kind: AudioKind) {
  const spans = text?.verses.flatMap(({ timestamp }) => timestamp?.[kind] || []) ?? []
  if (spans.length > 0) return spans.map(({ verseStart, start }) => ({ verse: verseStart, start }))
  return Array.isArray(timestamps) && timestamps.length > 0 ? toVerseStarts(timestamps) : undefined
}

export function fromDownload(kind: AudioKind, chapter?: OpenedChapter): Recording | undefined {
  const audio = (chapter?.audio || chapter?.audioChapter)?.[kind]
  if (!chapter || !audio?.path) return undefined
  try {
    return {
      kind,
      path: toLocalUrl(locate(chapter, audio.path)),
      duration: audio.duration ?? 0,
      fileset: audio.fileset,
      verseStarts: getStoredStarts(chapter, kind),
    }
  } catch (error) {
    log('Downloaded audio has no usable name', error)
    return undefined
  }
}
