import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import type { ScrollViewInstance, ViewInstance } from 'react-native'

import type { RouteParams } from '@/core/routes'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { usePlayingVerse } from '@/features/player/chapter/playingVerse'
import { useIsPlaying } from '@/features/player/usePlayback'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** The space left above a verse that is scrolled to the top. */
const HEADROOM = 4
/** A verse nearer to the top than this is the first one. Then the list scrolls to the very top. */
const CHAPTER_START = 20

interface Options {
  /** The route's parameters: a new object each time that the reader is opened. */
  opening: RouteParams['CHAPTER_DETAIL']
  autoScroll: boolean
  /** Auto-scroll pauses while a tooltip is open. */
  hasSelection: boolean
  /** The distance from the top of the verse down to the anchor. */
  anchorDepth: number
}

/** Scrolls to the verse at which the reader was opened, then follows the playing verse. */
export function useVerseScrolling({ opening, autoScroll, hasSelection, anchorDepth }: Options) {
  const dispatch = useAppDispatch()
  const scrollRef = useRef<ScrollViewInstance>(null)
  const chapterRef = useRef<ViewInstance>(null)
  const startRef = useRef<ViewInstance>(null)
  const isFocused = useIsFocused()
  const isPlaying = useIsPlaying()
  const currentVerse = usePlayingVerse()

  // Only until the reader moves on: the route's `verse` stays the same in another chapter.
  const openedVerse = useAppSelector((state) =>
    state.settings.allowVerseNavigation && getReaderLocation(state).verse === opening?.verse
      ? opening?.verse
      : undefined,
  )
  const hasAudioMovedOn = Boolean(
    openedVerse && isPlaying && currentVerse && currentVerse !== openedVerse,
  )
  useEffect(() => {
    if (hasAudioMovedOn) dispatch(updateAppSettingsAction({ allowVerseNavigation: false }))
  }, [dispatch, hasAudioMovedOn])

  const audioVerse = autoScroll ? currentVerse : 0
  const isFollowing = isPlaying && audioVerse > 0
  const target = isFollowing ? audioVerse : (openedVerse ?? audioVerse)
  // A covered screen has no layout to measure in a browser.
  const scrollTarget = isFocused && !hasSelection ? target : 0

  const lastShown = useRef<{ opening: Options['opening'] }>(undefined)
  const isHeld = useRef(false)

  function scrollToVerse(animated: boolean) {
    if (!chapterRef.current) return
    startRef.current?.measureLayout(chapterRef.current, (_x, y) => {
      const top = y - anchorDepth - HEADROOM
      scrollRef.current?.scrollTo({ y: top < CHAPTER_START ? 0 : top, animated })
    })
  }

  const showTarget = useEffectEvent(() => {
    const isFirst = !lastShown.current || lastShown.current.opening !== opening
    isHeld.current = scrollTarget > 0 && (isFirst || isFollowing)
    if (!isHeld.current) return
    lastShown.current = { opening }
    scrollToVerse(!isFirst)
  })
  useEffect(() => showTarget(), [scrollTarget, isFollowing, opening])

  return {
    scrollRef,
    chapterRef,
    startRef,
    scrollTarget,
    playing: { currentVerse, isPlaying },
    /** Fonts, annotation marks and the player appear after the text, and shift it. */
    onReflow: () => isHeld.current && scrollToVerse(false),
    /** From the first touch on, the page no longer scrolls back by itself. */
    onTouch: () => void (isHeld.current = false),
  }
}
