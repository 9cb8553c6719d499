import type { PlaylistItem } from '@/core/records/playlist'

type Timed = Pick<PlaylistItem, 'itemTimestamps' | 'fullChapter'>

/** The index of the item's verse that plays at `position` in its track; -1 for none. */
export function getVerseAt({ itemTimestamps, fullChapter }: Timed, position: number) {
  // Integer keys come in ascending order.
  const starts = Object.entries(itemTimestamps ?? {})
  if (fullChapter) return Number(starts.findLast(([, start]) => start < position)?.[0] ?? 0) - 1
  // The timestamps count from the chapter's start, but this track starts with its first verse.
  const first = starts[0]?.[1] ?? 0
  return starts.findLastIndex(([, start]) => start - first < position)
}

/** The position in the item's track, in seconds, at which a verse begins. */
export function getVerseStart({ itemTimestamps, fullChapter }: Timed, verse: number) {
  const start = itemTimestamps?.[verse]
  if (start === undefined || fullChapter) return start
  return start - (Object.values(itemTimestamps ?? {})[0] ?? 0)
}
