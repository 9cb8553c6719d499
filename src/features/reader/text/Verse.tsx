import { memo, useRef } from 'react'
// Not the app's own `Text`: the look sets all that it would, and a chapter has up to 176 of these.
import { type GestureResponderEvent, Text } from 'react-native'

import { superScript } from '@/core/utils/text'
import { getTextPressProps } from '@/platform/textPress/textPress'

import { measureExtent } from '../placeVerseTooltip'
import { getHighlightStyle } from './getHighlightStyle'
import { NO_BREAK_SPACE, RIGHT_TO_LEFT_MARK, VerseMark } from './VerseMark'
import { getTouchedLine, type VerseProps } from './verseProps'

/** One verse: a box of its own with one verse per line, else a span of the text around it. */
export const Verse = memo(function Verse(props: VerseProps & { text: string }) {
  const { number, look, isSelected, isCurrentPlayingVerse } = props
  const { styles, oneVersePerLine } = look
  const box = useRef<Text>(null)
  const highlight = isCurrentPlayingVerse
    ? undefined
    : getHighlightStyle(props.highlightColor, look.theme.background)

  function onPress(event: GestureResponderEvent) {
    if (!oneVersePerLine || !box.current) props.onPress(number, getTouchedLine(event, look))
    else void measureExtent(box.current).then((extent) => props.onPress(number, extent))
  }

  function renderContent() {
    const start = look.isRTL ? RIGHT_TO_LEFT_MARK : ''
    const raised = look.hideNumbering ? '' : superScript(number) + NO_BREAK_SPACE
    // Most verses are one string, which costs half of what a text inside a text does.
    if (look.hasRaisedDigits && !props.hasBookmark && !props.hasNote) {
      return start + raised + props.text
    }
    return (
      <>
        {start}
        {props.hasBookmark && <VerseMark kind="bookmark" look={look} color={highlight?.color} />}
        {props.hasNote && <VerseMark kind="note" look={look} color={highlight?.color} />}
        <Text allowFontScaling={false} style={styles.number}>
          {raised}
        </Text>
        {props.text}
      </>
    )
  }

  return (
    <Text
      ref={box}
      testID="verse"
      id={isCurrentPlayingVerse ? 'playing-verse' : undefined}
      accessibilityRole="text"
      aria-selected={isSelected || undefined}
      allowFontScaling={false}
      style={[
        oneVersePerLine && styles.text,
        oneVersePerLine && styles.box,
        isCurrentPlayingVerse ? styles.currentVerse : highlight,
        isSelected && styles.selectedVerse,
      ]}
      {...getTextPressProps({ onPress, onLongPress: () => props.onLongPress(number) })}
    >
      {renderContent()}
    </Text>
  )
})
