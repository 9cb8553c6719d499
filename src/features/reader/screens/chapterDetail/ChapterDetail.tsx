import { useIsFocused } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'

import { SystemBars } from '@/components/SystemBars'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useStableFunctions } from '@/core/utils/useStableFunctions'

import { ChapterPage } from './ChapterPage'
import { ReaderHeader } from './ReaderHeader'
import { useChapterDetail } from './useChapterDetail'

/** The chapter at the reader's place, with the player at the bottom. */
export function ChapterDetail({ navigation, route }: ScreenProps<'CHAPTER_DETAIL'>) {
  const isFocused = useIsFocused()
  const reader = useChapterDetail()
  const { bibleId, bookId, bookName } = reader.place
  const { theme } = reader.appearance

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

  return (
    <View style={[styles.screen, { backgroundColor: theme.background }]} testID="chapter-detail">
      {isFocused && <SystemBars style={theme.systemBars} />}
      <ReaderHeader
        title={reader.chapterTitle || (route.params?.title ?? '')}
        theme={theme}
        shouldForceRTL={reader.shouldForceRTL}
        isLandscape={reader.isLandscape}
        {...onHeader}
      />
      <ChapterPage reader={reader} navigation={navigation} route={route} />
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
