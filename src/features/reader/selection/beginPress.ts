import { TooltipTypes } from '@/core/appTypes'
import { askBeforeReload } from '@/platform/browser/askBeforeReload'

import type { VerseAction } from './Tooltip'
import { covers, type VerseSelection } from './verseSelection'

/** The presses that still wait for the service's list, in all readers, each with its first verse. */
const waiting = new Set<{ button: string; verse: number }>()

/**
 * Call this before a press of the verse menu waits for the service's list. Call the returned function when
 * it has waited: false means that the button was pressed again at the same verse. That press may have been
 * decided first, and this one would undo it.
 */
export function beginPress(type: VerseAction, selection: VerseSelection) {
  const { bibleId, bookId, chapterStart, verseStart, verseEnd } = selection
  const button = [type, bibleId, bookId, chapterStart].join()
  // A bookmark marks only the first verse.
  const marked = { verseStart, verseEnd: type === TooltipTypes.BOOKMARK ? verseStart : verseEnd }
  for (const other of waiting) {
    if (other.button === button && covers(marked, other.verse)) waiting.delete(other)
  }
  const press = { button, verse: verseStart }
  waiting.add(press)

  // The press goes on when the reader closes, but not after a reload.
  const stopAsking = askBeforeReload()
  return () => {
    stopAsking()
    return waiting.delete(press)
  }
}
