import type { FileSetTypes } from '@/core/appTypes'
import type { Filesets } from '@/core/records/bible'
import type { AudioKind, VerseTimestamp } from '@/core/records/chapter'
import { appendApiKeyAndVersion } from '@/core/utils/mediaUtils'
import type { OnlineAudio } from '@/features/bible/content/chapterContentHooks'
import { getAudioKind } from '@/features/bible/content/filesetChoice'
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
  /** The downloaded timestamps. If missing, they are fetched from the platform. */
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

/**
 * The downloaded recording of a kind. Earlier versions stored a recording under the kind that the
 * user had asked for, so the Bible's filesets decide what it is.
 */
export function fromDownload(
  kind: AudioKind,
  chapter?: OpenedChapter,
  filesets?: Filesets,
): Recording | undefined {
  for (const storedKind of ['audio', 'audio_drama'] as const) {
    const audio = chapter?.audioChapter?.[storedKind]
    const file = chapter?.audioFiles?.[storedKind]
    if (!audio || !file) continue
    if ((getAudioKind(filesets, audio.fileset.id) ?? storedKind) !== kind) continue
    const { timestamps } = chapter
    const stored = Array.isArray(timestamps) ? timestamps : timestamps?.[storedKind]
    return {
      kind,
      path: toLocalUrl(file),
      duration: audio.duration ?? 0,
      fileset: audio.fileset,
      verseStarts: stored?.length ? toVerseStarts(stored) : undefined,
    }
  }
  return undefined
}
