import { useMemo, useState } from 'react'

import { BottomMenu } from '@/components/overlays/BottomMenu'
import { Button } from '@/components/controls/Button'
import { Icon } from '@/components/Icon'
import { getMappedGospelFilms } from '@/components/rows/filmRows'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import type { RouteParams } from '@/core/routes'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { useGetGospelFilmChapters } from '../../useGetGospelFilmChapters'
import { FilmDetailContent } from './FilmDetailContent'

const gospelBookOrder = ['MAT', 'MRK', 'LUK', 'JHN']

/** The clips of one Gospel at a time. */
export function GospelFilms({ params }: { params: RouteParams['DISCOVER_FILM_DETAIL'] }) {
  const styles = useStyles()
  const { bible, chapters, load } = useGetGospelFilmChapters(params.bibleId)
  const [pickedBookId, setPickedBookId] = useState<string>()
  const [isBookMenuVisible, setIsBookMenuVisible] = useState(false)

  const rows = useMemo(() => getMappedGospelFilms(chapters).filter(({ path }) => path), [chapters])
  const books = uniqueBy(rows, ({ bookId }) => bookId)
  const book = [pickedBookId, ...gospelBookOrder]
    .map((id) => books.find(({ bookId }) => bookId === id))
    .find(Boolean)
  const bookId = book?.bookId
  const videos = useMemo(() => rows.filter((row) => row.bookId === bookId), [rows, bookId])

  return (
    <>
      <FilmDetailContent
        params={params}
        videos={videos}
        load={load}
        selectedLanguage={bible?.language}
        gospelBibleName={bible?.vname || bible?.name}
        bookButton={
          book && (
            <Button
              type={ButtonTypes.RAISED_GREY}
              text={book.bookName}
              onPress={() => setIsBookMenuVisible(true)}
              style={styles.bookButton}
              testID="film-book-button"
            >
              <Text variant="subtitleTwo" numberOfLines={1} style={styles.bookName}>
                {book.bookName}
              </Text>
              <Icon name="arrow-drop-down" />
            </Button>
          )
        }
      />
      <BottomMenu
        aria-label={translateText('book')}
        visible={isBookMenuVisible}
        onClose={() => setIsBookMenuVisible(false)}
        actions={books.map((each) => ({
          title: each.bookName,
          onPress() {
            setPickedBookId(each.bookId)
            setIsBookMenuVisible(false)
          },
        }))}
        testID="film-detail-bottom-menu"
      />
    </>
  )
}

const useStyles = makeStyles((colors) => ({
  bookButton: {
    alignSelf: 'flex-start',
    gap: s(8),
    minHeight: vs(40),
    maxWidth: '80%',
    marginTop: vs(24),
    marginHorizontal: layout.SCREEN_MARGIN,
    paddingEnd: s(8),
    backgroundColor: colors.panel,
  },
  bookName: { flexShrink: 1 },
}))
