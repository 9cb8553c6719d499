import { useIsFocused } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Swiper } from '@/components/controls/Swiper'
import { SystemBars } from '@/components/SystemBars'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useStableFunctions } from '@/core/utils/useStableFunctions'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { MiniPlayer } from '@/features/player/controls/panel/MiniPlayer'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { ChapterLoader } from '../../ChapterLoader'
import { ChapterDetailContent } from './ChapterDetailContent'
import { EmptyChapter } from './EmptyChapter'
import { ReaderHeader } from './ReaderHeader'
import { useChapterDetail } from './useChapterDetail'

/**
 * How long a swiped page stays off screen, so that the next chapter mostly comes in with its text.
 */
const TURN_DELAY = 200

/** The chapter at the reader's place, with the player at the bottom. */
export function ChapterDetail({ navigation, route }: ScreenProps<'CHAPTER_DETAIL'>) {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const insets = useSafeAreaInsets()
  const reader = useChapterDetail()
  const { text, audio, selection, shouldForceRTL } = reader
  const { bibleId, bookId, bookName } = reader.place
  const { theme, isRTL } = reader.appearance
  const title = reader.chapterTitle || (route.params?.title ?? '')
  const bibleCanBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))
  useBackPress(isFocused && selection.tooltipLocation !== undefined, selection.clearSelection)

  function collapse() {
    // The second press of a double tap lands on a screen that is already sliding away.
    if (navigation.isFocused()) navigation.goBack()
  }

  const openChapterPicker = () =>
    openTab(Routes.TABS_BIBLE, Routes.CHAPTER_SELECT, { bibleId, bookId, title: bookName })

  const onHeader = useStableFunctions({
    onCollapsePress: collapse,
    onTitlePress: openChapterPicker,
  })

  function openSettings() {
    const { hasFormattedText, hasPlainText, hasStreamingAudio } = reader
    const offers = { hasFormattedText, hasPlainText, hasStreamingAudio }
    navigation.navigate(Routes.CHAPTER_SETTINGS, { isDetailMode: true, ...offers })
  }

  const onDownloadPress = useNoConnectionCallback(() =>
    navigation.navigate(Routes.DOWNLOAD_BIBLE_DETAIL, { bibleId }),
  )

  const disableVerseNavigation = () =>
    dispatch(updateAppSettingsAction({ allowVerseNavigation: false }))

  const turnPage = (move: () => void) => (done: () => void) => {
    disableVerseNavigation()
    move()
    setTimeout(done, TURN_DELAY)
  }

  function renderContent() {
    if (reader.isTextLoading) return <ChapterLoader isRTL={isRTL} />
    if (text.verses.length > 0 || text.formattedVerses) {
      // A page for each chapter, so that each starts scrolled to the top.
      return (
        <ChapterDetailContent key={reader.fullChapterId} reader={reader} opening={route.params} />
      )
    }
    const hasFailed = text.hasFailed || audio.hasFailed
    const retry = () => {
      text.retry()
      audio.retry()
    }
    return <EmptyChapter bibleId={bibleId} theme={theme} hasFailed={hasFailed} onRetry={retry} />
  }

  return (
    <View style={[styles.fill, { backgroundColor: theme.background }]} testID="chapter-detail">
      {isFocused && <SystemBars style={theme.systemBars} />}
      <ReaderHeader
        title={title}
        theme={theme}
        shouldForceRTL={shouldForceRTL}
        isLandscape={reader.isLandscape}
        {...onHeader}
      />
      <View style={[styles.fill, { paddingHorizontal: Math.max(insets.left, insets.right) }]}>
        <Swiper
          onSwipeRight={turnPage(isRTL ? audio.onNextPress : audio.onPreviousPress)}
          onSwipeLeft={turnPage(isRTL ? audio.onPreviousPress : audio.onNextPress)}
        >
          {renderContent()}
        </Swiper>
      </View>
      <MiniPlayer
        currentTheme={theme}
        chapterLoading={audio.isAudioLoading || reader.isTextLoading}
        shouldForceRTL={shouldForceRTL}
        onSettingsPress={openSettings}
        disableVerseNavigation={disableVerseNavigation}
        actionsMenu={{ ...reader.actions.menu, onDownloadPress, bibleCanBeDownloaded }}
      />
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
