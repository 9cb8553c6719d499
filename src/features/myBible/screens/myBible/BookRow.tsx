import { memo } from 'react'
import { View } from 'react-native'

import { ContentTypeIcons } from '@/components/ContentTypeIcons'
import { Icon } from '@/components/Icon'
import { IconButton } from '@/components/IconButton'
import { ProgressRing } from '@/components/rows/ProgressRing'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/Touchable'
import type { Book } from '@/core/records/bible'
import { showDownloadsUnavailable } from '@/features/downloads/showDownloadsUnavailable'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { textAlignAt } from '@/theme/typography'

interface Props {
  book: Book
  downloading?: boolean
  /** 0 to 1. */
  percentageDownloaded?: number
  bibleCanBeDownloaded: boolean
  isConnected: boolean
  shouldForceRTL: boolean
  onBookPressed: (book: Book) => void
}

function DownloadMark(props: Props) {
  const { book, downloading, percentageDownloaded = 0, bibleCanBeDownloaded, isConnected } = props
  const colors = useColors()

  if (percentageDownloaded === 1) {
    return (
      <Icon name="check-circle" size={s(20)} color={colors.greenBrand} testID="book-downloaded" />
    )
  }
  if (percentageDownloaded > 0 || downloading) {
    return (
      <ProgressRing
        percentage={percentageDownloaded * 100}
        size={s(20)}
        color={colors.greenBrand}
      />
    )
  }
  if (!isConnected) return null
  return (
    <IconButton
      name="file-download"
      size={s(20)}
      aria-label={`${translateText('download')} ${book.name}`}
      disabled={!bibleCanBeDownloaded}
      onPress={showDownloadsUnavailable}
      testID="download-book"
    />
  )
}

export const BookRow = memo(function BookRow(props: Props) {
  const { book, shouldForceRTL, onBookPressed } = props
  const styles = useStyles()
  const colors = useColors()
  const reversed = shouldForceRTL && styles.reversed

  // The row's press area is behind its content, since buttons cannot be nested.
  return (
    <View testID={`book-row-${book.id}`}>
      <Touchable
        aria-label={book.name}
        onPress={() => onBookPressed(book)}
        style={styles.pressArea}
        testID={`book-${book.id}`}
      />
      <View style={[styles.row, reversed]}>
        <View aria-hidden style={[styles.name, styles.inert]}>
          <Text
            color="eightySevenPercentWhite"
            numberOfLines={4}
            style={[styles.nameText, shouldForceRTL && styles.reversedText]}
          >
            {book.name}
          </Text>
        </View>
        <View style={styles.mark}>
          <DownloadMark {...props} />
        </View>
        <View style={[styles.icons, styles.inert, reversed]}>
          <ContentTypeIcons
            data={{ audio: book.hasAudio, text: book.hasText }}
            containerStyle={reversed}
          />
          <Icon
            name={shouldForceRTL ? 'chevron-left' : 'chevron-right'}
            color={colors.sixtyPercentWhite}
          />
        </View>
      </View>
    </View>
  )
})

const useStyles = makeStyles(() => ({
  pressArea: { position: 'absolute', inset: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: vs(60),
    gap: s(4),
    paddingHorizontal: layout.SCREEN_MARGIN,
    paddingVertical: vs(8),
    pointerEvents: 'box-none',
  },
  reversed: { flexDirection: 'row-reverse' },
  reversedText: { textAlign: textAlignAt('end') },
  inert: { pointerEvents: 'none' },
  name: { flex: 1 },
  nameText: { textTransform: 'capitalize' },
  mark: { width: layout.touchSize, alignItems: 'center', pointerEvents: 'box-none' },
  icons: { flexDirection: 'row', alignItems: 'center', gap: s(12) },
}))
