import { useCallback, useLayoutEffect } from 'react'

import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/LoadFailure'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import type { ScreenProps } from '@/core/screenProps'
import { useGetBook, useGetIsBibleRTL } from '@/features/bible/bibleHooks'
import { getVerseCount } from '@/features/bible/records/bookRecords'
import { getBookDownload } from '@/features/downloads/downloadSelectors'
import { useNavigateToChapter } from '@/features/player/navigation/useNavigateToChapter'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'

import { ChapterItem, type ChapterItemPress } from '../../grid/ChapterItem'
import { NumberGrid } from '../../grid/NumberGrid'

export function ChapterSelect({ navigation, route }: ScreenProps<'CHAPTER_SELECT'>) {
  const { bibleId, bookId } = route.params
  const { isConnected } = useHasConnection()
  const { book, books, bookLoading, hasFailed, retry } = useGetBook(bibleId, bookId)
  const isBibleRTL = useGetIsBibleRTL(bibleId)
  const downloads = useAppSelector((state) => getBookDownload(state, bibleId, bookId)?.chapters)
  const navigateToChapter = useNavigateToChapter()

  const title = route.params.title || book?.name
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

  const onViewChapterPress = useCallback<ChapterItemPress>(
    ({ chapter }) =>
      navigateToChapter({ bibleId, bookId, chapter, verseCount: getVerseCount(book, chapter) }),
    [navigateToChapter, bibleId, bookId, book],
  )

  if (!book) {
    if (bookLoading) return <LoadingIndicator />
    if (hasFailed || (!isConnected && books.length === 0)) return <LoadFailure onRetry={retry} />
    return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  }

  return (
    <NumberGrid
      numbers={book.chapters.map(({ id }) => id)}
      isBibleRTL={isBibleRTL}
      renderCell={(chapter) => (
        <ChapterItem
          chapter={chapter}
          isDisabled={!isConnected && !downloads?.[chapter]?.downloaded}
          onPress={onViewChapterPress}
        />
      )}
      testID="chapterList"
    />
  )
}
