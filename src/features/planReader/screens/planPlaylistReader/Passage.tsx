import { memo, useCallback, useEffect, useRef } from 'react'
import { View, type ViewInstance } from 'react-native'

import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { VerseTitle } from '@/components/VerseTitle'
import type { PlaylistItem } from '@/core/records/playlist'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { useGetIsBibleRTL } from '@/features/bible/bibleHooks'
import { audioPlayer } from '@/features/player/audioPlayer'
import { usePositionValue } from '@/features/player/usePlayback'
import { getVersePadding, useVerseAppearance } from '@/features/reader/text/useVerseAppearance'
import { VerseFlow } from '@/features/reader/text/VerseFlow'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { getVerseAt } from './getVerseAt'
import { PassageNotice } from './PassageNotice'

interface Props {
  item: PlaylistItem
  /** Its text is being loaded. */
  isLoading: boolean
  /** The number of the verse that was pressed last, if it is one of this passage. */
  pressedVerse: number | undefined
  onVersePress: (item: PlaylistItem, verse: number) => void
  /** Called when another verse starts to play. It begins `y` below the top of the passage. */
  onVerseChange: (itemId: string, y: number) => void
  onDownloadPress: (item: PlaylistItem) => void
  onVerifiedIconPress: VerifiedIconPress
}

const doNothing = () => undefined

/** Re-renders its caller when the verse changes, not whenever the position does. */
function usePassagePlayback(item: PlaylistItem) {
  const getIsPlaying = () => audioPlayer.isPlaying() && audioPlayer.getTrack()?.id === item.id
  const getIndex = () =>
    getIsPlaying() ? getVerseAt(item, audioPlayer.getProgress().position) : -1
  return {
    isPlaying: usePositionValue(getIsPlaying),
    playingIndex: usePositionValue(getIndex),
  }
}

export const Passage = memo(function Passage(props: Props) {
  const { item, isLoading, pressedVerse, onVersePress, onVerseChange, ...on } = props
  const { id, bookId, verseText, metadata } = item
  const bibleId = item.bibleId || metadata.bibleId
  const styles = useStyles()
  const appearance = useVerseAppearance(useGetIsBibleRTL(bibleId))
  const { theme } = appearance
  const { isPlaying, playingIndex } = usePassagePlayback(item)
  const onPress = useCallback((verse: number) => onVersePress(item, verse), [onVersePress, item])

  const passageRef = useRef<ViewInstance>(null)
  const anchorRef = useRef<ViewInstance>(null)
  useEffect(() => {
    // The list scrolls to the whole passage when its first verse starts.
    if (playingIndex < 1 || !passageRef.current) return
    anchorRef.current?.measureLayout(passageRef.current, (_x, y) => onVerseChange(id, y))
  }, [id, playingIndex, onVerseChange])

  const toVerse = (text: string, index: number) => {
    const number = (item.verseStart || 1) + index
    return {
      text,
      number,
      appearance,
      isCurrentPlayingVerse: index === playingIndex,
      isSelected: number === pressedVerse,
      hasBookmark: false,
      hasNote: false,
      onPress,
      onLongPress: doNothing,
    }
  }

  function renderBody() {
    if (verseText) {
      return (
        <VerseFlow
          verses={verseText.map(toVerse)}
          appearance={appearance}
          anchoredIndex={playingIndex > 0 ? playingIndex : -1}
          startRef={anchorRef}
        />
      )
    }
    const color = theme.quietText
    if (verseText === null && hasItemAudio(item)) {
      return (
        <PassageNotice icon="playing-audio" text="Audio Only" color={color} isPulsing={isPlaying} />
      )
    }
    if (isLoading) return <LoadingIndicator containerStyle={styles.loading} />
    return (
      <PassageNotice
        icon="not-available"
        text={translateText('noContentAvailable')}
        color={color}
      />
    )
  }

  const isMissing = verseText === undefined && !isLoading
  return (
    <View ref={passageRef} collapsable={false} style={styles.passage} testID="passage">
      <View style={styles.title}>
        <VerseTitle
          smallTitle
          renderIcon
          title={getBibleLocationDescription({ ...item, bookName: metadata.bookName })}
          subtitle={metadata.bibleName}
          textColor={theme.text}
          download={
            isMissing ? { bibleId, bookId, onPress: () => on.onDownloadPress(item) } : undefined
          }
          onVerifiedIconPress={on.onVerifiedIconPress}
        />
      </View>
      {renderBody()}
    </View>
  )
})

const useStyles = makeStyles(() => ({
  passage: { paddingHorizontal: layout.SCREEN_MARGIN - getVersePadding(), paddingVertical: vs(16) },
  title: { paddingHorizontal: getVersePadding(), paddingBottom: vs(12) },
  loading: { paddingVertical: vs(24) },
}))
