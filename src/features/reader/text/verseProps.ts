import type { Ref } from 'react'
import type { View } from 'react-native'

import type { ChapterAnnotations } from '@/core/records/annotation'
import type { TextPress } from '@/platform/pressableText/types'

import type { Extent } from '../selection/placeVerseTooltip'
import { covers, findHighlight, type SelectedRange } from '../selection/verseSelection'
import type { VerseAppearance } from './useVerseAppearance'

interface SharedProps {
  appearance: VerseAppearance
  onPress: (verse: number, extent: Extent) => void
  onLongPress: (verse: number) => void
}

/** The props shared by both views of a chapter. */
export interface ChapterViewProps extends SharedProps {
  annotations: ChapterAnnotations
  selection: SelectedRange
  /** The verse at the playback position, or 0. */
  currentVerse: number
  isPlaying: boolean
  /** The verse that is to be brought into view, or 0. */
  scrollTarget: number
  /**
   * The ref of an empty view just before that verse. Native cannot measure nested text or a view
   * inside it, so the anchor is a direct child of the column or the paragraph.
   */
  anchorRef: Ref<View>
}

/** Primitives and stable callbacks only: a verse re-renders only when one of them changes. */
export interface VerseProps extends SharedProps {
  number: number
  hasBookmark: boolean
  hasNote: boolean
  highlightColor?: string
  isSelected: boolean
  isCurrentPlayingVerse: boolean
}

export function getVerseProps(number: number, chapter: ChapterViewProps): VerseProps {
  const { bookmarks, highlights, notes } = chapter.annotations
  const highlight = findHighlight(highlights, number)
  return {
    number,
    hasBookmark: bookmarks.some(({ verse }) => verse === number),
    hasNote: notes.some((note) => covers(note, number)),
    highlightColor: highlight?.highlightedColor,
    isSelected: covers(chapter.selection, number),
    // The verse at which playback is paused shows its highlight, or adding one would seem to fail.
    isCurrentPlayingVerse: chapter.currentVerse === number && (chapter.isPlaying || !highlight),
    appearance: chapter.appearance,
    onPress: chapter.onPress,
    onLongPress: chapter.onLongPress,
  }
}

/** In running text a verse has no box; the line under the finger is used instead. */
export const getTouchedLine = ({ pageY }: TextPress, appearance: VerseAppearance): Extent => ({
  top: pageY - appearance.lineHeight * 0.7,
  bottom: pageY + appearance.lineHeight * 0.7,
})
