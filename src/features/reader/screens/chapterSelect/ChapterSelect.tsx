import { useCallback } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import type { ScreenProps } from '@/core/screenProps'
import { useGetBook } from '@/features/bible/bibleHooks'
import { getVerseCount } from '@/features/bible/records/bookRecords'
import { getBookDownload } from '@/features/downloads/downloadSelectors'
import { useNavigateToChapter } from '@/features/player/navigation/useNavigateToChapter'
import { getBibleRTL } from '@/i18n/translationInfo'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'

import { ChapterItem, type ChapterItemPress } from '../../grid/ChapterItem'
import { MissingBook } from '../../grid/MissingBook'
import { NumberGrid } from '../../grid/NumberGrid'

export function ChapterSelect({ route }: ScreenProps<'CHAPTER_SELECT'>) {
  const { bibleId, bookId } = route.params
  const { isConnected } = useHasConnection()
  const { book, ...load } = useGetBook(bibleId, bookId)
  const downloads = useAppSelector((state) => getBookDownload(state, bibleId, bookId)?.chapters)
  const navigateToChapter = useNavigateToChapter()

  useScreenTitle(route.params.title || book?.name)

  const onViewChapterPress = useCallback<ChapterItemPress>(
    ({ chapter }) =>
      navigateToChapter({ bibleId, bookId, chapter, verseCount: getVerseCount(book, chapter) }),
    [navigateToChapter, bibleId, bookId, book],
  )

  if (!book) return <MissingBook load={load} />

  return (
    <NumberGrid
      numbers={book.chapters.map(({ id }) => id)}
      isBibleRTL={getBibleRTL(load.bible)}
      renderCell={(chapter) => (
        <ChapterItem
          key={chapter}
          chapter={chapter}
          isDisabled={!isConnected && !downloads?.[chapter]?.downloaded}
          onPress={onViewChapterPress}
        />
      )}
      testID="chapterList"
    />
  )
}
