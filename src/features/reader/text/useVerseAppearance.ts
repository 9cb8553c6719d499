import { useMemo } from 'react'
import { StyleSheet } from 'react-native'
import { shallowEqual } from 'react-redux'

import { isRTL as isInterfaceRTL } from '@/platform/direction/direction'
import { isIOS, isWeb } from '@/platform/os/os'
import { useAppSelector } from '@/store/shared/storeHooks'
import { fonts, getReaderFont } from '@/theme/fonts'
import { s } from '@/theme/scale'
import { textAlignAt } from '@/theme/typography'

import { useReaderTheme } from '../readerThemes'

/** How far a verse's background reaches beyond its text. */
export const getVersePadding = () => s(6)

interface TextKind {
  isOldDevice: boolean
  isFormattedText?: boolean
}

interface ChapterTexts {
  hasFormattedText?: boolean
  hasPlainText?: boolean
}

/** Formatted text is preferred, but auto-scroll needs plain verses. */
export const getIsFormattedText = (
  { hasFormattedText = false, hasPlainText }: ChapterTexts,
  autoScroll: boolean,
) => hasFormattedText && !(autoScroll && hasPlainText)

/** Android justifies only from version 8 on, and only plain text. */
export const canJustify = ({ isOldDevice, isFormattedText }: TextKind) =>
  isIOS || !(isOldDevice || isFormattedText)

/** Everything that determines how verses look, in one object that memoised verses compare fast. */
export function useVerseAppearance(isRTL: boolean, isFormattedText = false) {
  const theme = useReaderTheme()
  const settings = useAppSelector(({ settings }) => {
    const { fontFamily, fontSize, oneVersePerLine, readerMode, isOldDevice } = settings
    const justifiedText = settings.justifiedText && canJustify({ isOldDevice, isFormattedText })
    return { fontFamily, fontSize, justifiedText, oneVersePerLine, readerMode }
  }, shallowEqual)
  const space = getVersePadding()
  const textAlign = textAlignAt(isRTL === isInterfaceRTL() ? 'start' : 'end')

  return useMemo(() => {
    const { fontFamily, fontSize, justifiedText, oneVersePerLine, readerMode } = settings
    const font = getReaderFont(fontFamily)
    const lineHeight = fontSize + 8
    // Numbers and marks need it too: iOS styles a paragraph like its first character.
    const line = { lineHeight, textAlign: justifiedText ? 'justify' : textAlign } as const
    const styles = StyleSheet.create({
      text: {
        ...font.regular,
        fontSize,
        ...line,
        letterSpacing: isRTL ? 0 : 0.2,
        color: theme.text,
        writingDirection: isRTL ? 'rtl' : 'ltr',
        // Otherwise underlines and highlights extend under the trailing space of each line.
        ...(isWeb && { whiteSpace: 'pre-line', wordWrap: 'break-word' }),
      },
      // Phones cannot derive bold and italic from a custom font, so each is a font of its own.
      bold: font.bold,
      italic: font.italic,
      box: { paddingVertical: s(4), paddingHorizontal: space, borderRadius: s(8) },
      paragraph: {
        // No padding: phones would find the pressed span beside the finger.
        marginHorizontal: space,
        marginTop: 5,
        // Whole points: iOS drops the last line of a text whose box a fraction has made too short.
        marginBottom: Math.round(lineHeight / 2),
      },
      number: font.hasRaisedDigits ? {} : { ...fonts.regular, fontSize, ...line },
      // Must not make the line taller, or the text would shift when the annotations load.
      mark: isWeb ? { lineHeight: 0, verticalAlign: 'middle' } : line,
      currentVerse: { backgroundColor: theme.currentVerse },
      selectedVerse: { textDecorationLine: 'underline' },
    })
    return {
      styles,
      theme,
      fontSize,
      lineHeight,
      isRTL,
      hasRaisedDigits: font.hasRaisedDigits,
      oneVersePerLine,
      hideNumbering: readerMode,
    }
  }, [settings, theme, isRTL, textAlign, space])
}

export type VerseAppearance = ReturnType<typeof useVerseAppearance>
