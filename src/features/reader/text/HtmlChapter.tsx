import { Fragment, memo, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/Text'
import { show } from '@/core/dialog'
import { RIGHT_TO_LEFT_MARK, superScript } from '@/core/utils/text'
import { translateText } from '@/i18n/translate'
import { isWeb } from '@/platform/os/os'
import { PressableText } from '@/platform/pressableText/PressableText'
import { fonts } from '@/theme/fonts'

import { getHighlightStyle } from './getHighlightStyle'
import { type Paragraph, parseChapterMarkup, type Piece, type Run } from './parseChapterMarkup'
import { raiseMarker } from './raiseMarker'
import type { VerseAppearance } from './useVerseAppearance'
import { NO_BREAK_SPACE, VerseMark } from './VerseMark'
import {
  type ChapterViewProps,
  getSharedHighlight,
  getVerseProps,
  type VerseProps,
} from './verseProps'

/** A chapter in the paragraphs of its formatted text. */
export function HtmlChapter({ html, ...chapter }: ChapterViewProps & { html: string }) {
  const { styles, oneVersePerLine, hideNumbering, isRTL } = chapter.appearance
  const paragraphs = useMemo(
    () => parseChapterMarkup(html, { oneVersePerLine }),
    [html, oneVersePerLine],
  )

  const anchored = paragraphs.flat().filter(({ verse }) => verse && verse === chapter.anchoredVerse)

  function renderOther(run: Run, before?: Run, after?: Run) {
    const content = renderPieces(run, chapter.appearance)
    const isSpace = run.pieces.every(({ text }) => !text.trim())
    if (!isSpace || !before?.verse || !after?.verse) return content
    const color = getSharedHighlight(
      getVerseProps(before.verse, chapter),
      getVerseProps(after.verse, chapter),
    )
    const style = getHighlightStyle(color, chapter.appearance.theme.background)
    return style ? <Text style={style}>{content}</Text> : content
  }

  function renderRun(run: Run, index: number, runs: Paragraph) {
    if (run.kind === 'other') return renderOther(run, runs[index - 1], runs[index + 1])
    const props = getVerseProps(run.verse, chapter)
    if (run.kind === 'verse') return <VerseSpan run={run} {...props} />
    return !hideNumbering && <VerseNumber {...props} />
  }

  return (
    <View testID="formatted-chapter">
      {paragraphs.map((runs, key) => (
        <Text key={key} style={[styles.text, styles.paragraph]}>
          {isRTL && RIGHT_TO_LEFT_MARK}
          {runs.map((run, position) => (
            <Fragment key={position}>
              {run === anchored[0] && <View ref={chapter.startRef} collapsable={false} />}
              {renderRun(run, position, runs)}
              {run === anchored.at(-1) && <View ref={chapter.endRef} collapsable={false} />}
            </Fragment>
          ))}
        </Text>
      ))}
    </View>
  )
}

const renderPieces = ({ pieces }: Run, appearance: VerseAppearance) =>
  pieces.map((piece, key) => renderPiece(piece, key, appearance))

function renderPiece(
  { text, isBold, isItalic, footnote }: Piece,
  key: number,
  appearance: VerseAppearance,
) {
  if (footnote) {
    return (
      <Text
        key={key}
        role="link"
        aria-label={`${translateText('note')} ${text}`}
        testID="footnote-marker"
        style={[pieceStyles.marker, { fontSize: appearance.fontSize + 4 }]}
        onPress={() => show({ supportingText: footnote })}
      >
        {raiseMarker(text)}
      </Text>
    )
  }
  if (!isBold && !isItalic) return text
  return (
    <Text key={key} style={isBold ? appearance.styles.bold : appearance.styles.italic}>
      {text}
    </Text>
  )
}

/** In formatted text, the number alone shows which verse is playing. */
const VerseNumber = memo(function VerseNumber(props: VerseProps) {
  const { styles, theme } = props.appearance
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
  const { number, appearance, isSelected } = props
  const highlight = getHighlightStyle(props.highlightColor, appearance.theme.background)

  return (
    <PressableText
      testID="verse"
      isSelected={isSelected}
      style={[highlight, isSelected && appearance.styles.selectedVerse]}
      onPress={() => props.onPress(number)}
      onLongPress={() => props.onLongPress(number)}
    >
      {run.isFirst && (
        <>
          {props.hasNote && (
            <VerseMark kind="note" appearance={appearance} color={highlight?.color} />
          )}
          {props.hasBookmark && (
            <VerseMark kind="bookmark" appearance={appearance} color={highlight?.color} />
          )}
        </>
      )}
      {renderPieces(run, appearance)}
    </PressableText>
  )
})

const pieceStyles = StyleSheet.create({
  // The padding of a span moves no line; it only gives the finger more to hit.
  marker: {
    ...fonts.regular,
    paddingVertical: 8,
    paddingHorizontal: 2,
    ...(isWeb && { lineHeight: 0 }),
  },
  playingNumber: { borderRadius: 4 },
})
