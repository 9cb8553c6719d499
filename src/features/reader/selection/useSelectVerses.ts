import { useCallback, useState } from 'react'

import type { WireVerse } from '@/core/records/chapter'

import {
  getRangeAfterPress,
  getSelectedText,
  NO_VERSES,
  type SelectedRange,
  type SelectionPlace,
  type VerseSelection,
} from './verseSelection'

interface State {
  range: SelectedRange
  /** The verse that was pressed last, a new object for each press; undefined with no selection. */
  pressed?: { verse: number }
  isHighlightsMenuVisible?: boolean
}

const nothingSelected: State = { range: NO_VERSES }

/** The selected verses, always one range. A new `pageKey` clears it, because the text has moved. */
export function useSelectVerses(verses: WireVerse[], place: SelectionPlace, pageKey: string) {
  const [state, setState] = useState(nothingSelected)
  const [selectedOn, setSelectedOn] = useState(pageKey)
  if (selectedOn !== pageKey) {
    setSelectedOn(pageKey)
    setState(nothingSelected)
  }

  const hasVerses = verses.length > 0
  const onVersePress = useCallback(
    (verse: number) => {
      if (!hasVerses) return
      setState((previous) => {
        const range = getRangeAfterPress(previous.range, verse)
        return range.verseStart ? { ...previous, range, pressed: { verse } } : nothingSelected
      })
    },
    [hasVerses],
  )

  const { range, pressed, isHighlightsMenuVisible = false } = state
  const currentSelectedVerse: VerseSelection = {
    ...place,
    ...range,
    verseText: getSelectedText(verses, range),
  }

  return {
    range,
    currentSelectedVerse,
    pressed,
    isHighlightsMenuVisible,
    onVersePress,
    showHighlightsMenu: () => setState({ ...state, isHighlightsMenuVisible: true }),
    clearSelection: () => setState(nothingSelected),
  }
}

export type Selection = ReturnType<typeof useSelectVerses>
