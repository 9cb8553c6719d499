import { Fragment, memo, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/Text'
import { show } from '@/core/dialog'
import { superScript } from '@/core/utils/text'
import { translateText } from '@/i18n/translate'
import { getTextPressProps } from '@/platform/textPress/textPress'
import { fonts } from '@/theme/fonts'

import { getHighlightStyle } from './getHighlightStyle'
import { parseChapterMarkup, type Piece, type Run } from './parseChapterMarkup'
import { VerseAnchor } from './VerseAnchor'
import { NO_BREAK_SPACE, RIGHT_TO_LEFT_MARK, VerseMark } from './VerseMark'
import { type ChapterViewProps, getTouchedLine, getVerseProps, type VerseProps } from './verseProps'

/** A chapter in the paragraphs of its formatted text. */
export function HtmlChapter({ html, ...chapter }: ChapterViewProps & { html: string }) {
  const { styles, oneVersePerLine, hideNumbering, isRTL } = chapter.look
  const paragraphs = useMemo(
    () => parseChapterMarkup(html, { oneVersePerLine }),
    [html, oneVersePerLine],
  )

  function renderRun(run: Run, key: number) {
    if (run.kind === 'other') return <Fragment key={key}>{run.pieces.map(renderPiece)}</Fragment>
    const props = getVerseProps(run.verse, chapter)
    if (run.kind === 'verse') return <VerseSpan key={key} run={run} {...props} />
    return !hideNumbering && <VerseNumber key={key} {...props} />
  }

  return (
    <View testID="formatted-chapter">
      {paragraphs.map((runs, key) => (
        <Text key={key} style={[styles.text, styles.paragraph]}>
          {isRTL && RIGHT_TO_LEFT_MARK}
          {runs.map(renderRun)}
        </Text>
      ))}
    </View>
  )
}

function renderPiece({ text, isBold, isItalic, footnote }: Piece, key: number) {
  if (footnote) {
    return (
      <Text
        key={key}
        role="link"
        aria-label={`${translateText('note')} ${text}`}
        testID="footnote-marker"
        style={pieceStyles.marker}
        onPress={() => show({ supportingText: footnote })}
      >
        {`[${text.trim()}]`}
      </Text>
    )
  }
  if (!isBold && !isItalic) return text
  return (
    <Text key={key} style={[isBold && pieceStyles.bold, isItalic && pieceStyles.italic]}>
      {text}
    </Text>
  )
}

/** In formatted text, the number alone shows which verse is playing. */
const VerseNumber = memo(function VerseNumber(props: VerseProps) {
  const { styles, theme } = props.look
  return (
    <Text
      id={props.isCurrentPlayingVerse ? 'playing-verse' : undefined}
      style={[
        styles.number,
        props.isCurrentPlayingVerse
          ? [styles.currentVerse, pieceStyles.playingNumber, { color: theme.text }]
          : getHighlightStyle(props.highlightColor, theme.background),
        props.isSelected && styles.selectedVerse,
      ]}
    >
      {superScript(props.number) + NO_BREAK_SPACE}
    </Text>
  )
})

const VerseSpan = memo(function VerseSpan({ run, ...props }: VerseProps & { run: Run }) {
  const { number, look, isSelected, scrollToVerse } = props
  const highlight = getHighlightStyle(props.highlightColor, look.theme.background)

  return (
    <Text
      testID="verse"
      accessibilityRole="text"
      aria-selected={isSelected}
      style={[highlight, isSelected && look.styles.selectedVerse]}
      {...getTextPressProps({
        onPress: (event) => props.onPress(number, getTouchedLine(event, look)),
        onLongPress: () => props.onLongPress(number),
      })}
    >
      {run.isFirst && (
        <>
          {scrollToVerse && <VerseAnchor onPlaced={scrollToVerse} />}
          {props.hasNote && <VerseMark kind="note" look={look} color={highlight?.color} />}
          {props.hasBookmark && <VerseMark kind="bookmark" look={look} color={highlight?.color} />}
        </>
      )}
      {run.pieces.map(renderPiece)}
    </Text>
  )
})

const pieceStyles = StyleSheet.create({
  bold: { fontWeight: 'bold' },
  italic: { fontStyle: 'italic' },
  // The padding of a span moves no line; it only gives the finger more to hit.
  marker: { ...fonts.bold, paddingVertical: 6, paddingHorizontal: 2 },
  playingNumber: { borderRadius: 4 },
})
