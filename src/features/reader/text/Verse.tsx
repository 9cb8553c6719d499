import { memo, type Ref } from 'react'
import { View, type ViewInstance } from 'react-native'

import { Text } from '@/components/Text'
import { RIGHT_TO_LEFT_MARK, superScript } from '@/core/utils/text'
import { translateText } from '@/i18n/translate'
import { PressableText } from '@/platform/pressableText/PressableText'

import { getHighlightStyle } from './getHighlightStyle'
import { NO_BREAK_SPACE, VerseMark } from './VerseMark'
import type { VerseProps } from './verseProps'

interface Props extends VerseProps {
  text: string
  /** The highlight colour of the space before the next verse. */
  spaceColor?: string
  /** Two empty views around the verse. */
  startRef?: Ref<ViewInstance>
  endRef?: Ref<ViewInstance>
}

/** One verse: a box of its own with one verse per line, else a span of the text around it. */
export const Verse = memo(function Verse({ startRef, endRef, ...props }: Props) {
  const { number, appearance, isSelected, isCurrentPlayingVerse } = props
  const { styles, oneVersePerLine } = appearance
  const highlight = isCurrentPlayingVerse
    ? undefined
    : getHighlightStyle(props.highlightColor, appearance.theme.background)

  function renderContent() {
    const start = appearance.isRTL ? RIGHT_TO_LEFT_MARK : ''
    const raised = appearance.hideNumbering ? '' : superScript(number) + NO_BREAK_SPACE
    // Most verses are one string, which costs half of what a text inside a text does.
    if (appearance.hasRaisedDigits && !props.hasBookmark && !props.hasNote) {
      return start + raised + props.text
    }
    const color = highlight?.color ?? appearance.theme.text
    return (
      <>
        {start}
        {props.hasBookmark && <VerseMark kind="bookmark" appearance={appearance} color={color} />}
        {props.hasNote && <VerseMark kind="note" appearance={appearance} color={color} />}
        {appearance.hasRaisedDigits ? (
          raised
        ) : (
          <Text style={[styles.number, { color }]}>{raised}</Text>
        )}
        {props.text}
      </>
    )
  }

  function getLabel() {
    if (!props.hasBookmark && !props.hasNote) return undefined
    const marks = [
      props.hasBookmark && translateText('bookmarks'),
      props.hasNote && translateText('note'),
    ]
    const content = appearance.hideNumbering ? props.text : `${number} ${props.text}`
    return [...marks, content].filter(Boolean).join(', ')
  }

  function renderSpace() {
    const style = getHighlightStyle(props.spaceColor, appearance.theme.background)
    return style ? <Text style={style}> </Text> : ' '
  }

  return (
    <>
      {startRef && <View ref={startRef} collapsable={false} />}
      <PressableText
        testID="verse"
        id={isCurrentPlayingVerse ? 'playing-verse' : undefined}
        isSelected={isSelected}
        label={getLabel()}
        style={[
          oneVersePerLine && styles.text,
          oneVersePerLine && styles.box,
          isCurrentPlayingVerse ? styles.currentVerse : highlight,
          isSelected && styles.selectedVerse,
        ]}
        onPress={() => props.onPress(number)}
        onLongPress={() => props.onLongPress(number)}
      >
        {renderContent()}
      </PressableText>
      {endRef && <View ref={endRef} collapsable={false} />}
      {!oneVersePerLine && renderSpace()}
    </>
  )
})
