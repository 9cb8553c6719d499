import type { ChapterAudioFile, ChapterText, VerseTimestamp } from '@/core/records/chapter'
import type { DownloadedChapter } from '@/core/records/download'
import { camelizeKeys } from '@/core/utils/keyCase'

/** A file of the older tree. */
interface OldChapter {
  filesets?: {
    audio?: { audio?: ChapterAudioFile; drama?: ChapterAudioFile }
    text?: ChapterText
  }
  timestamps?: { audio?: VerseTimestamp[]; drama?: VerseTimestamp[] }
}

/** A file that `importV0Downloads` has written. Later downloads add today's fields to it. */
interface ImportedChapter extends DownloadedChapter {
  text?: ChapterText
  audio?: DownloadedChapter['audioChapter']
  annotations?: unknown
}

function convertOldChapter({ filesets: { audio, text } = {}, timestamps }: OldChapter) {
  return {
    textChapter: text && { text },
    audioChapter: { audio: audio?.audio, audio_drama: audio?.drama },
    timestamps: { audio: timestamps?.audio, audio_drama: timestamps?.drama },
  }
}

/**
 * Converts a chapter file of any layout to the current one. The `annotations` in older files have
 * no owner, so they are left out.
 */
export function toDownloadedChapter(content: object): DownloadedChapter {
  if ('filesets' in content) return convertOldChapter(camelizeKeys(content) as OldChapter)
  const { text, audio, annotations, ...fields } = content as ImportedChapter
  return { textChapter: text && { text }, audioChapter: audio, ...fields }
}
