import type { Ref } from 'react'
import type { ViewInstance } from 'react-native'

import type { ChapterAnnotations } from '@/core/records/annotation'

import { covers, findHighlight, type SelectedRange } from '../selection/verseSelection'
import type { VerseAppearance } from './useVerseAppearance'

interface SharedProps {
  appearance: VerseAppearance
  onPress: (verse: number) => void
  onLongPress: (verse: number) => void
}

/** The props shared by both views of a chapter. */
export interface ChapterViewProps extends SharedProps {
  annotations: ChapterAnnotations
  selection: SelectedRange
  /** The verse at the playback position, or 0. */
  currentVerse: number
  isPlaying: boolean
  /** The verse to scroll to, or the one that was pressed last; 0 for none. */
  anchoredVerse: number
  /**
   * The refs of two empty views around that verse, by which it is measured. Phones cannot measure
   * nested text or a view in it, so the views are direct children of the column or paragraph.
   */
  startRef: Ref<ViewInstance>
  endRef: Ref<ViewInstance>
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
    // While playback is paused, a highlight replaces the mark of the playing verse, so that the
    // user sees a highlight that they add there.
    isCurrentPlayingVerse: chapter.currentVerse === number && (chapter.isPlaying || !highlight),
    appearance: chapter.appearance,
    onPress: chapter.onPress,
    onLongPress: chapter.onLongPress,
  }
}

/** The highlight colour of the space between two verses, if both have the same. */
export const getSharedHighlight = (before: VerseProps, after: VerseProps | undefined) =>
  before.highlightColor === after?.highlightColor &&
  !before.isCurrentPlayingVerse &&
  !after?.isCurrentPlayingVerse
    ? before.highlightColor
    : undefined
