import { useNavigation } from '@react-navigation/native'
import { useCallback, useMemo, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { ItemGroups } from '@/components/list/ItemGroups'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { Swiper } from '@/components/controls/Swiper'
import { TabHeader } from '@/components/header/TabHeader'
import { Tabs } from '@/components/controls/Tabs'
import { TestamentTypes } from '@/core/appTypes'
import type { Book } from '@/core/records/bible'
import { Routes } from '@/core/routes'
import { useGetBible } from '@/features/bible/bibleHooks'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { MiniPlayerSpace } from '@/features/player/MiniPlayerSpace'
import { translateText } from '@/i18n/translate'
import { getBibleRTL } from '@/i18n/translationInfo'
import { isRTL } from '@/platform/direction/direction'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'

import { BookRow } from './BookRow'
import { DownloadControls } from './DownloadControls'
import { getTestamentTabs } from './getTestamentTabs'
import { MyBibleHeader } from './MyBibleHeader'

/** Enough to fill a tall screen. */
const FIRST_ROWS = 12

/** The tab bar's index among the scroll view's children. */
const STICKY_CHILDREN = [1]

interface Props {
  bibleId: string
  onMyBibleSearch: () => void
  onSelectBible: () => void
}

export function BibleBooks({ bibleId, onMyBibleSearch, onSelectBible }: Props) {
  const navigation = useNavigation()
  const { isConnected } = useHasConnection()
  const { bible, books, booksLoading, hasFailed } = useGetBible(bibleId)
  const bibleCanBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))

  const shouldForceRTL = bible !== undefined && getBibleRTL(bible) !== isRTL()
  const tabs = useMemo(() => getTestamentTabs(books, shouldForceRTL), [books, shouldForceRTL])
  const [testament, setTestament] = useState<TestamentTypes>(TestamentTypes.NEW)
  const selectedTab = Math.max(
    tabs.findIndex(({ key }) => key === testament),
    0,
  )
  const tab = bible && tabs[selectedTab]

  const onBookPressed = useCallback(
    ({ id: bookId, name: title }: Book) =>
      navigation.navigate(Routes.DOWNLOAD_BOOK_DETAIL, { bibleId, bookId, title }),
    [navigation, bibleId],
  )

  const scrollView = useRef<ScrollViewInstance>(null)
  const scroll = useRef({ offset: 0, tabsTop: 0 })

  /** Shows a testament from its first book, however far down the last one was. */
  function selectTab(key: TestamentTypes) {
    const { offset, tabsTop } = scroll.current
    if (offset > tabsTop) scrollView.current?.scrollTo({ y: tabsTop, animated: false })
    setTestament(key)
  }

  /** Switches to the tab that many positions to the right of the current one. */
  const swipeBy = (places: number) => (done: () => void) => {
    const next = tabs.at((selectedTab + (isRTL() ? -places : places)) % tabs.length)
    if (next) selectTab(next.key)
    done()
  }

  function renderWithoutBooks() {
    if (booksLoading) return <LoadingIndicator />
    if (hasFailed || !isConnected) return <LoadFailure />
    return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  }

  return (
    <ScrollView
      ref={scrollView}
      onScroll={({ nativeEvent }) => (scroll.current.offset = nativeEvent.contentOffset.y)}
      scrollEventThrottle={100}
      testID="my-bible"
      stickyHeaderIndices={tab && STICKY_CHILDREN}
      contentContainerStyle={styles.content}
    >
      <View onLayout={({ nativeEvent }) => (scroll.current.tabsTop = nativeEvent.layout.height)}>
        <TabHeader title="myBible" onSearchPress={onMyBibleSearch} />
        {(tab || !booksLoading) && (
          <MyBibleHeader
            bible={bible}
            shouldForceRTL={shouldForceRTL}
            onSelectBible={onSelectBible}
          />
        )}
        {tab && (
          <DownloadControls
            bibleId={bibleId}
            bibleName={bible?.vname || bible?.name}
            shouldForceRTL={shouldForceRTL}
          />
        )}
      </View>
      {tab ? (
        <Tabs tabs={tabs} selectedKey={tab.key} onSelect={selectTab} testID="my-bible-tabs" />
      ) : (
        renderWithoutBooks()
      )}
      {tab && (
        <Swiper onSwipeRight={swipeBy(-1)} onSwipeLeft={swipeBy(1)} testID="my-bible-book-swiper">
          <ItemGroups firstCount={FIRST_ROWS}>
            {tab.books.map((book) => (
              <BookRow
                key={book.id}
                book={book}
                bibleId={bibleId}
                bibleCanBeDownloaded={bibleCanBeDownloaded}
                shouldForceRTL={shouldForceRTL}
                onBookPressed={onBookPressed}
              />
            ))}
          </ItemGroups>
        </Swiper>
      )}
      <MiniPlayerSpace extra={69} />
    </ScrollView>
  )
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } })
