import { type ComponentProps, memo, useCallback, useRef } from 'react'
import { ScrollView, View, type ViewInstance } from 'react-native'

import type { ChapterAnnotations } from '@/core/records/annotation'
import type { RouteParams } from '@/core/routes'
import { playFromVerse } from '@/features/player/chapter/verseActions'
import { isWeb } from '@/platform/os/os'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { Selection } from '../../selection/useSelectVerses'
import type { useVerseActions } from '../../selection/useVerseActions'
import { VerseMenu } from '../../selection/VerseMenu'
import { HtmlChapter } from '../../text/HtmlChapter'
import { getVersePadding } from '../../text/useVerseAppearance'
import { Verses } from '../../text/Verses'
import { CopyrightRow } from './CopyrightRow'
import type { Reader } from './useChapterDetail'
import { useKeepPlace } from './useKeepPlace'
import { useVerseScrolling } from './useVerseScrolling'

type TextProps = ComponentProps<typeof Verses> & { html: string | undefined }

/** A `memo`, since most of what re-renders the reader changes nothing in its text. */
const ChapterText = memo(function ChapterText({ html, verses, ...view }: TextProps) {
  return html ? <HtmlChapter html={html} {...view} /> : <Verses verses={verses} {...view} />
})

interface Props {
  reader: Reader
  annotations: ChapterAnnotations
  selection: Selection
  actions: ReturnType<typeof useVerseActions>
  opening: RouteParams['CHAPTER_DETAIL']
}

/** The scrolling text of one chapter. Playback re-renders only this part of the reader. */
export function ChapterDetailContent({ reader, selection, actions, ...props }: Props) {
  const { text, appearance } = reader
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const frameRef = useRef<ViewInstance>(null)
  const endRef = useRef<ViewInstance>(null)
  const html = reader.isFormattedText ? text.formattedVerses : undefined
  // In running text the anchors are on the baseline.
  const anchorDepth = html || !appearance.oneVersePerLine ? appearance.fontSize : 0
  const { scrollRef, chapterRef, startRef, onReflow, onTouch, ...scrolling } = useVerseScrolling({
    opening: props.opening,
    autoScroll: reader.autoScroll,
    hasSelection: selection.pressed !== undefined,
    anchorDepth,
  })
  const keepPlace = useKeepPlace(scrollRef, appearance)

  const onLongPress = useCallback((verse: number) => dispatch(playFromVerse(verse)), [dispatch])

  return (
    <View
      ref={frameRef}
      collapsable={false}
      style={styles.frame}
      onLayout={onReflow}
      onTouchStart={onTouch}
      {...(isWeb && { onPointerDown: onTouch, onWheel: onTouch })}
    >
      <ScrollView
        ref={scrollRef}
        bounces={false}
        onScroll={keepPlace.onScroll}
        scrollEventThrottle={100}
        onContentSizeChange={(width, height) => {
          keepPlace.onContentSizeChange(width, height)
          onReflow()
        }}
        style={styles.scrollView}
        testID="chapter-page"
      >
        <View ref={chapterRef} collapsable={false} style={styles.chapter}>
          <ChapterText
            html={html}
            verses={text.verses}
            appearance={appearance}
            annotations={props.annotations}
            selection={selection.range}
            onPress={selection.onVersePress}
            onLongPress={onLongPress}
            {...scrolling.playing}
            anchoredVerse={selection.pressed?.verse ?? scrolling.scrollTarget}
            startRef={startRef}
            endRef={endRef}
          />
          <View style={[styles.divider, { backgroundColor: appearance.theme.divider }]} />
          <CopyrightRow bibleId={reader.place.bibleId} theme={appearance.theme} />
          <VerseMenu
            pressed={selection.pressed}
            anchors={{ frameRef, chapterRef, startRef, endRef, anchorDepth }}
            offersStream={reader.offersStream}
            hasStreamingAudio={reader.hasStreamingAudio}
            isHighlightsMenuVisible={selection.isHighlightsMenuVisible}
            isBusy={actions.isBusy}
            onTooltipPress={actions.onTooltipPress}
            onHighlightColorPress={actions.onHighlightColorPress}
          />
        </View>
      </ScrollView>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  frame: { flex: 1 },
  // Sideways drags belong to the swipe area around it.
  scrollView: { flex: 1, ...(isWeb && { touchAction: 'pan-y' }) },
  chapter: {
    paddingHorizontal: layout.SCREEN_MARGIN - getVersePadding(),
    paddingTop: vs(8),
    paddingBottom: vs(40),
  },
  divider: { height: 1, marginTop: vs(24), marginHorizontal: getVersePadding(), opacity: 0.5 },
}))
