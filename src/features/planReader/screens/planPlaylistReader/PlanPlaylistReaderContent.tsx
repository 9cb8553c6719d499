import { useCallback, useRef, useState } from 'react'
import { View } from 'react-native'

import { AlertBox } from '@/components/AlertBox'
import { PerformantList, SHORT_DRAW_DISTANCE } from '@/components/list/PerformantList'
import { NameHeading } from '@/components/NameHeading'
import { Snackbar } from '@/components/overlays/Snackbar'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { events, fireEvent } from '@/core/analytics'
import type { PlaylistItem } from '@/core/records/playlist'
import { useVerifiedTooltip } from '@/features/catalogue/lists/useVerifiedTooltip'
import { downloadVerses } from '@/features/downloads/requests/downloadRequests'
import { useReaderTheme } from '@/features/reader/readerThemes'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { openPassageVerse } from './openPassageVerse'
import { Passage } from './Passage'
import { usePassageScrolling } from './usePassageScrolling'

const VIEWABILITY = { viewAreaCoveragePercentThreshold: 75 }

const getKey = ({ id }: PlaylistItem) => id

interface Props {
  title: string
  items: PlaylistItem[]
  /** Missing texts are on their way. */
  isLoading: boolean
  openedItemId: string | undefined
}

export function PlanPlaylistReaderContent(props: Props) {
  const { title, items, isLoading, openedItemId } = props
  const styles = useStyles()
  const theme = useReaderTheme()
  const dispatch = useAppDispatch()
  const { screenRef, tooltipData, handleShowTooltip, handleHideTooltip } = useVerifiedTooltip()
  const { listRef, onVerseChange, onLoad } = usePassageScrolling(items, openedItemId)
  const [isSnackbarVisible, setIsSnackbarVisible] = useState(false)

  const onDownloadPress = useCallback(
    (item: PlaylistItem) => void dispatch(downloadVerses([item], () => setIsSnackbarVisible(true))),
    [dispatch],
  )

  const [pressed, setPressed] = useState<{ itemId: string; verse: number }>()
  const onVersePress = useCallback(
    (item: PlaylistItem, verse: number) => {
      setPressed({ itemId: item.id, verse })
      dispatch(openPassageVerse(item, verse))
    },
    [dispatch],
  )

  const reportedIds = useRef(new Set<string>())
  const reportShown = useCallback((shown: { viewableItems: { item: PlaylistItem }[] }) => {
    for (const { item } of shown.viewableItems) {
      if (reportedIds.current.has(item.id)) continue
      reportedIds.current.add(item.id)
      const { filesetId, bookId, chapterStart: chapter } = item
      void fireEvent(events.OPEN_TEXT, { filesetId, bookId, chapter })
    }
  }, [])

  const lacksTexts = !isLoading && items.some(({ verseText }) => verseText === undefined)
  return (
    <View ref={screenRef} style={styles.screen}>
      <PerformantList
        testID="passages"
        ref={listRef}
        data={items}
        drawDistance={SHORT_DRAW_DISTANCE}
        keyExtractor={getKey}
        renderItem={({ item }) => (
          <Passage
            {...{ item, isLoading, onVersePress, onVerseChange, onDownloadPress }}
            pressedVerse={pressed?.itemId === item.id ? pressed.verse : undefined}
            onVerifiedIconPress={handleShowTooltip}
          />
        )}
        onLoad={onLoad}
        onScrollBeginDrag={handleHideTooltip}
        viewabilityConfig={VIEWABILITY}
        onViewableItemsChanged={reportShown}
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          <View style={styles.header}>
            <NameHeading name={title} style={{ color: theme.text }} />
            {lacksTexts && <AlertBox type="warning" text={translateText('downloadMissing')} />}
          </View>
        }
      />
      <Snackbar
        testID="playlist-detail-snackbar"
        visible={isSnackbarVisible}
        setIsVisible={setIsSnackbarVisible}
        labelText={translateText('downloadAddedToQueue')}
      />
      <TextTooltip {...tooltipData} onClose={handleHideTooltip} />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  header: { gap: vs(12), paddingTop: vs(8), paddingHorizontal: layout.SCREEN_MARGIN },
  content: { paddingBottom: vs(240) },
}))
