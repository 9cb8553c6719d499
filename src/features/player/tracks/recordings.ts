import type { FileSetTypes } from '@/core/appTypes'
import type { AudioKind, VerseTimestamp } from '@/core/records/chapter'
import { appendApiKeyAndVersion } from '@/core/utils/mediaUtils'
import type { OnlineAudio } from '@/features/bible/content/chapterContentHooks'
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

function getStoredStarts({ text, timestamps }: OpenedChapter, kind: AudioKind) {
  const spans = text?.verses.flatMap(({ timestamp }) => timestamp?.[kind] || []) ?? []
  if (spans.length > 0) return spans.map(({ verseStart, start }) => ({ verse: verseStart, start }))
  return Array.isArray(timestamps) && timestamps.length > 0 ? toVerseStarts(timestamps) : undefined
}

export function fromDownload(kind: AudioKind, chapter?: OpenedChapter): Recording | undefined {
  const audio = (chapter?.audio || chapter?.audioChapter)?.[kind]
  const file = chapter?.audioFiles?.[kind]
  if (!audio || !file) return undefined
  return {
    kind,
    path: toLocalUrl(file),
    duration: audio.duration ?? 0,
    fileset: audio.fileset,
    verseStarts: getStoredStarts(chapter, kind),
  }
}
