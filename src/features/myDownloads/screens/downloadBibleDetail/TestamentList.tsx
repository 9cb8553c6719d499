import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { TestamentTypes } from '@/core/appTypes'
import type { BookSummary } from '@/core/records/bible'
import { getIsUndownloadable } from '@/features/bible/bibleSelectors'
import { BookDownloadMark } from '@/features/downloads/BookDownloadMark'
import { translateText } from '@/i18n/translate'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

type ListedBook = Omit<BookSummary, 'chapters'>

interface Props {
  bibleId: string
  books: ListedBook[]
  onBookPress: (book: ListedBook) => void
}

const SECTIONS = [
  { testament: TestamentTypes.OLD, title: 'oldTestament' },
  { testament: TestamentTypes.NEW, title: 'newTestament' },
] as const

export function TestamentList({ bibleId, books, onBookPress }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const isUndownloadable = useAppSelector((state) => getIsUndownloadable(state, bibleId))

  // The row's press area is behind its content, since buttons cannot be nested.
  const renderBook = (book: ListedBook) => (
    <View key={book.bookId} style={styles.row} testID={`download-row-${book.bookId}`}>
      <Touchable aria-label={book.name} onPress={() => onBookPress(book)} style={styles.behind} />
      <View aria-hidden style={[styles.name, styles.inert]}>
        <Text color="bodyText" numberOfLines={2}>
          {book.name}
        </Text>
      </View>
      <View style={styles.mark}>
        <BookDownloadMark
          bibleId={bibleId}
          bookId={book.bookId}
          name={book.name}
          disabled={isUndownloadable}
        />
      </View>
      <View style={styles.inert}>
        <Icon name="chevron-right" color={colors.secondaryText} />
      </View>
    </View>
  )

  return SECTIONS.map(({ testament, title }) => {
    const listed = books.filter((book) => book.testament === testament)
    return (
      listed.length > 0 && (
        <View key={testament}>
          <SectionHeader title={translateText(title)} />
          {listed.map(renderBook)}
        </View>
      )
    )
  })
}

const useStyles = makeStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: vs(56),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  behind: { position: 'absolute', inset: 0 },
  inert: { pointerEvents: 'none' },
  name: { flex: 1 },
  mark: { width: layout.touchSize, alignItems: 'center', pointerEvents: 'box-none' },
}))
