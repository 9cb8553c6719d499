import { memo } from 'react'
import { View } from 'react-native'

import { ContentTypeIcons } from '@/components/rows/ContentTypeIcons'
import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import type { Book } from '@/core/records/bible'
import { BookDownloadMark } from '@/features/downloads/BookDownloadMark'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { textAlignAt } from '@/theme/typography'

interface Props {
  book: Book
  bibleId: string
  bibleCanBeDownloaded: boolean
  shouldForceRTL: boolean
  onBookPressed: (book: Book) => void
}

export const BookRow = memo(function BookRow(props: Props) {
  const { book, bibleId, bibleCanBeDownloaded, shouldForceRTL, onBookPressed } = props
  const styles = useStyles()
  const colors = useColors()
  const reversed = shouldForceRTL && styles.reversed

  // The row's press area is behind its content, since buttons cannot be nested.
  return (
    <View testID={`book-row-${book.id}`} style={[styles.row, reversed]}>
      <Touchable
        aria-label={book.name}
        onPress={() => onBookPressed(book)}
        style={styles.pressArea}
        testID={`book-${book.id}`}
      />
      <View aria-hidden style={[styles.name, styles.inert]}>
        <Text color="bodyText" numberOfLines={4} style={shouldForceRTL && styles.reversedText}>
          {book.name}
        </Text>
      </View>
      <View style={styles.mark}>
        <BookDownloadMark
          bibleId={bibleId}
          bookId={book.id}
          name={book.name}
          disabled={!bibleCanBeDownloaded}
        />
      </View>
      <ContentTypeIcons
        data={{ audio: book.hasAudio, text: book.hasText }}
        containerStyle={[styles.inert, reversed]}
      >
        <Icon
          name={shouldForceRTL ? 'chevron-left' : 'chevron-right'}
          color={colors.secondaryText}
        />
      </ContentTypeIcons>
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
  },
  reversed: { flexDirection: 'row-reverse' },
  reversedText: { textAlign: textAlignAt('end') },
  inert: { pointerEvents: 'none' },
  name: { flex: 1 },
  mark: { width: layout.touchSize, alignItems: 'center', pointerEvents: 'box-none' },
}))
