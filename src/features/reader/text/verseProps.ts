import type { Ref } from 'react'
import type { View } from 'react-native'

import type { ChapterAnnotations } from '@/core/records/annotation'
import type { TextPress } from '@/platform/pressableText/types'

import type { Extent } from '../selection/placeVerseTooltip'
import { covers, type SelectedRange } from '../selection/verseSelection'
import type { VerseLook } from './useVerseLook'

interface SharedProps {
  look: VerseLook
  onPress: (verse: number, extent: Extent) => void
  onLongPress: (verse: number) => void
}

/** What both views of a chapter are given. */
export interface ChapterViewProps extends SharedProps {
  annotations: ChapterAnnotations
  selection: SelectedRange
  /** The verse at which the recording stands, or 0. */
  currentVerse: number
  isPlaying: boolean
  /** The verse that is to be brought into view, or 0. */
  scrollTarget: number
  /**
   * For an empty view just before that verse. Phones can measure neither a text inside a text nor
   * a view inside that one, so the anchor is a child of the column or the paragraph itself.
   */
  anchorRef: Ref<View>
}

/** Plain values and lasting functions only: a verse draws again only when one of them changes. */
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
  const highlight = highlights.find((range) => covers(range, number))
  return {
    number,
    hasBookmark: bookmarks.some(({ verse }) => verse === number),
    hasNote: notes.some((note) => covers(note, number)),
    highlightColor: highlight?.highlightedColor,
    isSelected: covers(chapter.selection, number),
    // A verse at which the voice only waits shows its highlight, or adding one would seem to fail.
    isCurrentPlayingVerse: chapter.currentVerse === number && (chapter.isPlaying || !highlight),
    look: chapter.look,
    onPress: chapter.onPress,
    onLongPress: chapter.onLongPress,
  }
}

/** In running text a verse has no box; the line under the finger stands for it. */
export const getTouchedLine = ({ pageY }: TextPress, look: VerseLook): Extent => ({
  top: pageY - look.lineHeight * 0.7,
  bottom: pageY + look.lineHeight * 0.7,
})
