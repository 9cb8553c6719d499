/*
 * Joins a chapter's verses with their audio timestamps. The timestamps become spans indexed by
 * verse number, once for plain audio and once for drama, and a verse without a span gets false.
 */
import type {
  ChapterVerse,
  LegacyChapter,
  VerseAudioSpan,
  VerseTimestamp,
  WireVerse,
} from '@/core/records/chapter'

/** One span per verse, from its first timestamp. Verse 0, a chapter's lead-in, gets none. */
export function parseTimestamps(timestamps: VerseTimestamp[] = []): VerseAudioSpan[] {
  const spans = new Map<number, VerseAudioSpan>()

  timestamps.forEach(({ verseStart: sent, timestamp: start }, index) => {
    const verseStart = Number(sent)
    // Written as a negation so that NaN, from an unreadable verse number, is skipped too.
    if (!(verseStart > 0) || spans.has(verseStart)) return

    const next = timestamps[index + 1]
    // The next verse's start ends this one: verse 1 at 3 and verse 2 at 6 give verse 1 the span 3
    // to 6, and verse 2, if last, the end false.
    const end = next && next.verseStart !== sent ? next.timestamp || false : false
    spans.set(verseStart, { verseStart, start, end })
  })

  return [...spans.values()]
}

function spanFinder(timestamps?: VerseTimestamp[]) {
  const spans = new Map(parseTimestamps(timestamps).map((span) => [span.verseStart, span]))
  return (verse: WireVerse) => spans.get(Number(verse.verseStart)) ?? false
}

export function initialVersesState(
  verses: WireVerse[] = [],
  timestamps: LegacyChapter['timestamps'] = {},
): ChapterVerse[] {
  const plainSpan = spanFinder(timestamps.audio)
  const dramaSpan = spanFinder(timestamps.drama)

  return verses.map((verse) => ({
    ...verse,
    id: verse.verseStart,
    timestamp: { audio: plainSpan(verse), audio_drama: dramaSpan(verse) },
  }))
}
