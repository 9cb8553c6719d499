import { useIsFocused } from '@react-navigation/native'
import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Swiper } from '@/components/controls/Swiper'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { MiniPlayer } from '@/features/player/controls/panel/MiniPlayer'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { ChapterLoader } from '../../ChapterLoader'
import { useSelectVerses } from '../../selection/useSelectVerses'
import { useVerseActions } from '../../selection/useVerseActions'
import { useChapterAnnotations } from '../../useChapterAnnotations'
import { ChapterDetailContent } from './ChapterDetailContent'
import { EmptyChapter } from './EmptyChapter'
import type { Reader } from './useChapterDetail'

/** A swiped page stays off screen this long, so that the next one mostly comes in with its text. */
const TURN_DELAY = 200

type Props = ScreenProps<'CHAPTER_DETAIL'> & { reader: Reader }

/**
 * The chapter, and the player below it, whose menu also acts on the selected verses. A selection or an
 * annotation re-renders only this part of the reader.
 */
export function ChapterPage({ reader, navigation, route }: Props) {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const insets = useSafeAreaInsets()
  const { place, text, audio, appearance } = reader
  const { theme, isRTL, fontSize, oneVersePerLine } = appearance
  const { bibleId } = place
  const bibleCanBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))

  const lists = useChapterAnnotations(place)
  const { shown: bookmarks } = lists.bookmarks
  const { shown: highlights } = lists.highlights
  const { shown: notes } = lists.notes
  const annotations = useMemo(
    () => ({ bookmarks, highlights, notes }),
    [bookmarks, highlights, notes],
  )
  const pageKey = [
    reader.fullChapterId,
    reader.isLandscape,
    reader.isFormattedText,
    fontSize,
    oneVersePerLine,
  ].join()
  const selection = useSelectVerses(text.verses, place, pageKey)
  const actions = useVerseActions(selection, lists, reader)
  useBackPress(isFocused && selection.pressed !== undefined, selection.clearSelection)

  function openSettings() {
    const { hasFormattedText, hasPlainText } = reader
    // The settings screen keeps these values. So while the recording is being looked up, it gets what the
    // Bible offers.
    const hasStreamingAudio = audio.isAudioLoading ? reader.offersStream : reader.hasStreamingAudio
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
      return (
        <ChapterDetailContent
          // A page for each chapter, so that each starts scrolled to the top.
          key={reader.fullChapterId}
          reader={reader}
          annotations={annotations}
          selection={selection}
          actions={actions}
          opening={route.params}
        />
      )
    }
    const hasFailed = text.hasFailed || audio.hasFailed
    return <EmptyChapter bibleId={bibleId} theme={theme} hasFailed={hasFailed} />
  }

  return (
    <>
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
        shouldForceRTL={reader.shouldForceRTL}
        onSettingsPress={openSettings}
        disableVerseNavigation={disableVerseNavigation}
        actionsMenu={{ ...actions.menu, onDownloadPress, bibleCanBeDownloaded }}
      />
    </>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
