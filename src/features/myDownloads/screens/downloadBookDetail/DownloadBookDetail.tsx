import { useCallback, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View, type ViewInstance } from 'react-native'

import { useSetHeader } from '@/components/header/headerOptions'
import type { ScreenProps } from '@/core/screenProps'
import { useGetBook } from '@/features/bible/bibleHooks'
import { getIsUndownloadable } from '@/features/bible/bibleSelectors'
import { getVerseCount } from '@/features/bible/records/bookRecords'
import { deleteChapter } from '@/features/downloads/deleteDownloads'
import { getBookDownload, getIsChapterDownloaded } from '@/features/downloads/downloadSelectors'
import { downloadChapter } from '@/features/downloads/requests/downloadRequests'
import { useNavigateToChapter } from '@/features/player/navigation/useNavigateToChapter'
import { ChapterItem, type ChapterItemPress } from '@/features/reader/grid/ChapterItem'
import { MissingBook } from '@/features/reader/grid/MissingBook'
import { NumberGrid } from '@/features/reader/grid/NumberGrid'
import { getBibleRTL } from '@/i18n/translationInfo'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { BookAction } from './BookAction'
import { DeleteTooltip, type TooltipPlace } from './DeleteTooltip'

export function DownloadBookDetail({ route }: ScreenProps<'DOWNLOAD_BOOK_DETAIL'>) {
  const { bibleId, bookId } = route.params
  const store = useAppStore()
  const setHeader = useSetHeader()
  const { isConnected } = useHasConnection()
  const { book, ...load } = useGetBook(bibleId, bookId)
  const chapters = useAppSelector((state) => getBookDownload(state, bibleId, bookId)?.chapters)
  const navigateToChapter = useNavigateToChapter()
  const screen = useRef<ViewInstance>(null)
  const [selected, setSelected] = useState<TooltipPlace & { chapter: number }>()

  const title = route.params.title || book?.name
  useLayoutEffect(() => {
    const headerRight = () => <BookAction bibleId={bibleId} bookId={bookId} bookName={title} />
    setHeader({ title, headerRight })
  }, [setHeader, title, bibleId, bookId])

  const onPress = useCallback<ChapterItemPress>(
    ({ chapter }) => {
      const place = { bibleId, bookId, chapter }
      if (isConnected || getIsChapterDownloaded(store.getState(), place)) {
        navigateToChapter({ ...place, verseCount: getVerseCount(book, chapter) })
      } else showNoConnectionDialog()
    },
    [store, navigateToChapter, bibleId, bookId, book, isConnected],
  )

  const onLongPress = useCallback<ChapterItemPress>(
    ({ chapter, event }) => {
      const place = { bibleId, bookId, chapter }
      const { pageX, pageY } = event.nativeEvent
      if (getIsChapterDownloaded(store.getState(), place)) {
        screen.current?.measure((_x, _y, width, _height, left, top) =>
          setSelected({ chapter, x: pageX - left, y: pageY - top, width }),
        )
      } else if (!isConnected) showNoConnectionDialog()
      else if (!getIsUndownloadable(store.getState(), bibleId)) {
        void store.dispatch(downloadChapter(place))
      }
    },
    [store, bibleId, bookId, isConnected],
  )

  if (!book) return <MissingBook load={load} />

  return (
    <View ref={screen} collapsable={false} style={styles.screen} testID="download-book-list">
      <NumberGrid
        numbers={book.chapters.map(({ id }) => id)}
        isBibleRTL={getBibleRTL(load.bible)}
        renderCell={(chapter) => (
          <ChapterItem
            key={chapter}
            chapter={chapter}
            state={chapters?.[chapter]}
            // Without text it waits for the audio queue, which the user may have suspended.
            isDisabled={book.hasText && chapters?.[chapter]?.downloading}
            onPress={onPress}
            onLongPress={onLongPress}
          />
        )}
        testID="chapterList"
      />
      {selected && (
        <DeleteTooltip
          {...selected}
          onClose={() => setSelected(undefined)}
          onDelete={() =>
            store.dispatch(deleteChapter({ bibleId, bookId, chapter: selected.chapter }))
          }
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
