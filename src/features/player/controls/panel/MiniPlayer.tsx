/*
 * Builds the reader's bottom panel: a seek bar above a row with settings, previous, play or retry,
 * next and an optional menu. `MiniPlayer` prepares the props and delays the first render, and the
 * memoized `Panel` does the drawing. `Panel` combines those props with the state from
 * `useMiniPlayer` to decide between a full panel, one that offers a retry, and a lower one for
 * text without audio. Hiding slides the panel out instead of unmounting it.
 */
import { memo, useEffect, useState } from 'react'
import { Animated, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { shallowEqual } from 'react-redux'

import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'
import { IconButton } from '@/components/controls/IconButton'
import { useStableFunctions } from '@/core/utils/useStableFunctions'
import type { ReaderTheme } from '@/features/reader/readerThemes'
import { translateText } from '@/i18n/translate'
import { inertIf } from '@/platform/focus/focus'
import { isWeb } from '@/platform/os/os'
import { useDebounce } from '@/store/shared/hooks/useDebounce'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { PlayButton } from '../PlayButton'
import { useMiniPlayer } from '../useMiniPlayer'
import { ActionsMenu, type ActionsMenuHandlers } from './ActionsMenu'
import { Bar } from './Bar'

/**
 * Both heights are scaled later and exclude the safe area at the bottom, which `Panel` adds.
 */
const MINI_PLAYER_HEIGHT = 120
const TEXT_ONLY_MINI_PLAYER_HEIGHT = 76

interface MiniPlayerProps {
  currentTheme: ReaderTheme
  chapterLoading?: boolean
  hideMiniPlayer?: boolean
  /** Mirrors the buttons, for a Bible whose script runs opposite to the interface. */
  shouldForceRTL?: boolean
  onSettingsPress: () => void
  /** Called before "previous" and "next". */
  disableVerseNavigation: () => void
  /** Replaces the default, which opens the previous or next chapter. */
  onPreviousPress?: () => void
  onNextPress?: () => void
  /** Without it the panel has no "more" button. */
  actionsMenu?: ActionsMenuHandlers
}

/**
 * The offset starts at the full height, below the screen, so the first render slides in, or stays
 * out if the panel is hidden. If the height changes while it is hidden, `toValue` changes too and
 * a taller panel is pushed fully out again.
 */
function useSlide(isHidden: boolean, height: number) {
  const [offset] = useState(() => new Animated.Value(height))
  const toValue = isHidden ? height : 0
  useEffect(() => {
    Animated.timing(offset, { toValue, duration: 200, useNativeDriver: !isWeb }).start()
  }, [offset, toValue])
  return offset
}

/**
 * The player at the bottom of a reader. Make it the last child of the screen's column. It slides in
 * after the text has rendered.
 */
export function MiniPlayer(props: MiniPlayerProps) {
  // Functions that a parent creates anew on each render would otherwise make `isSamePanel` fail
  // and re-render the panel.
  const panel = useStableFunctions(props)
  // The menu's handlers sit one level deeper, so they need a call of their own.
  const actionsMenu = useStableFunctions(props.actionsMenu)
  return (
    <AfterFirstFrame>
      <Panel {...panel} actionsMenu={actionsMenu} />
    </AfterFirstFrame>
  )
}

/**
 * The menu is compared by its fields, because a new object with equal contents would fail the
 * shallow comparison of the other props. A menu that is missing both times counts as equal.
 */
const isSamePanel = (
  { actionsMenu: menuBefore, ...before }: MiniPlayerProps,
  { actionsMenu, ...props }: MiniPlayerProps,
) => shallowEqual(before, props) && shallowEqual(menuBefore, actionsMenu)

/**
 * The comparison covers props only. A change that comes from a hook, such as the playing state,
 * still re-renders the panel.
 */
const Panel = memo(function Panel({
  currentTheme: theme,
  chapterLoading = false,
  hideMiniPlayer = false,
  shouldForceRTL = false,
  onSettingsPress,
  disableVerseNavigation,
  onPreviousPress,
  onNextPress,
  actionsMenu,
}: MiniPlayerProps) {
  const styles = useStyles()
  const { bottom, left, right } = useSafeAreaInsets()
  const { bibleAudio, isPlaying, isLoading: isSoundLoading } = useMiniPlayer()

  // Outside Bible mode the panel assumes that there is audio; only a Bible chapter may be text
  // alone.
  const hasAudio = !bibleAudio.isBibleMode || bibleAudio.hasAudio
  // A chapter without audio must not count as loading, since that would dim and disable the skip
  // buttons and stop the user from leaving it.
  const isLoading = hasAudio && (isSoundLoading || (bibleAudio.isBibleMode && chapterLoading))
  // The chapter may have a recording, but the request for it failed.
  const isAudioMissing = !hasAudio && bibleAudio.hasFailed
  // The bar stays after a failed request, because it contains the message about it.
  const hasBar = hasAudio || isAudioMissing
  const color = theme.miniPlayerIcons
  const menuColor = theme.miniPlayerSettingsMenuIcons
  const height = bottom + (hasBar ? s(MINI_PLAYER_HEIGHT) : vs(TEXT_ONLY_MINI_PLAYER_HEIGHT))
  // Debounced, so that a brief change of `hideMiniPlayer` does not start the slide.
  const isHidden = useDebounce(hideMiniPlayer)
  const translateY = useSlide(isHidden, height)

  // In a mirrored row "Next" takes the "skip-previous" icon and "Previous" takes "skip-next", so
  // that the arrows point outwards.
  const skipButton = (direction: 'Previous' | 'Next', move: () => void) => (
    <IconButton
      // The icons mirror with the interface automatically, but not with a mirrored row.
      name={(direction === 'Next') === shouldForceRTL ? 'skip-previous' : 'skip-next'}
      aria-label={translateText(`skip${direction}`)}
      analyticsName={`skip${direction}`}
      color={color}
      disabled={isLoading}
      shouldThrottle
      onPress={() => {
        // Verse navigation has to end before the chapter changes, so the order of these two calls
        // matters.
        disableVerseNavigation()
        move()
      }}
      style={isLoading && styles.dimmed}
    />
  )

  return (
    <Animated.View
      style={[
        styles.panel,
        isHidden && styles.outOfFlow,
        { height, paddingBottom: bottom, transform: [{ translateY }] },
        // Keeps clear of the notch in landscape.
        { paddingHorizontal: Math.max(left, right) },
        { backgroundColor: theme.miniPlayerBackground, borderTopColor: theme.trackBar },
      ]}
      aria-hidden={isHidden}
      {...inertIf(isHidden)}
      testID="mini-player"
    >
      {hasBar && (
        <Bar
          isAudioMissing={isAudioMissing}
          textColor={theme.miniPlayerText}
          trackColor={theme.trackBar}
        />
      )}
      <View style={[styles.buttons, shouldForceRTL && styles.mirrored]}>
        <View style={styles.slot}>
          <IconButton
            name="tune"
            aria-label={translateText('settings')}
            color={menuColor}
            onPress={onSettingsPress}
          />
        </View>
        {skipButton('Previous', onPreviousPress ?? bibleAudio.onPreviousPress)}
        <View style={styles.slot}>
          {hasAudio && (
            <PlayButton
              isPlaying={isPlaying}
              isLoading={isLoading}
              size={s(48)}
              color={color}
              testID="play-button"
            />
          )}
          {isAudioMissing && (
            <IconButton
              name="refresh"
              aria-label={translateText('tryAgain')}
              size={s(36)}
              color={color}
              onPress={retryFailed}
              testID="retry-audio"
            />
          )}
        </View>
        {skipButton('Next', onNextPress ?? bibleAudio.onNextPress)}
        <View style={styles.slot}>
          {actionsMenu && <ActionsMenu {...actionsMenu} hasAudio={hasAudio} color={menuColor} />}
        </View>
      </View>
    </Animated.View>
  )
}, isSamePanel)

/**
 * While hidden, the panel leaves the column, which gives its space to the text, and is pinned to
 * the bottom for the slide. The three slots share one width, so the play button stays centred even
 * if the last slot is empty.
 */
const useStyles = makeStyles(() => ({
  panel: { borderTopWidth: 0.5 },
  outOfFlow: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  buttons: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: s(4),
  },
  mirrored: { flexDirection: 'row-reverse' },
  slot: { width: s(68), alignItems: 'center' },
  dimmed: { opacity: 0.4 },
}))
