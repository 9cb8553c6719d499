import type { PlaylistItem } from '@/core/records/playlist'

type Timed = Pick<PlaylistItem, 'itemTimestamps' | 'fullChapter'>

/** The index among the item's verses of the one heard at that second of its track; -1 for none. */
export function getVerseAt({ itemTimestamps, fullChapter }: Timed, position: number) {
  // Integer keys come in ascending order.
  const starts = Object.entries(itemTimestamps ?? {})
  if (fullChapter) return Number(starts.findLast(([, start]) => start < position)?.[0] ?? 0) - 1
  // The track of a part of a chapter begins with its first verse.
  const first = starts[0]?.[1] ?? 0
  return starts.findLastIndex(([, start]) => start - first < position)
}

/** The second of the item's track at which the verse of that number begins. */
export function getVerseStart({ itemTimestamps, fullChapter }: Timed, verse: number) {
  const start = itemTimestamps?.[verse]
  if (start === undefined || fullChapter) return start
  return start - (Object.values(itemTimestamps ?? {})[0] ?? 0)
}
