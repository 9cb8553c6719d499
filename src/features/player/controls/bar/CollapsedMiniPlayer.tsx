/*
 * Shows the current track in a bar at the bottom of the screen, with a progress line, a play
 * button and, after a failure, the reason for the silence. Track and mode come from the store,
 * while the playing state, the spinner and the retry come from `useMiniPlayer`. A press on the
 * title opens the reader that fits the mode. The row follows the direction of the Bible's script,
 * which may differ from that of the interface.
 */
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { AudioSourceTypes } from '@/core/appTypes'
import { navigateOrReturn } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import { useGetIsBibleRTL } from '@/features/bible/bibleHooks'
import { translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { useAppSelector } from '@/store/shared/storeHooks'
import { fonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { usePlayingVerse } from '../../chapter/playingVerse'
import { usePlaybackState } from '../../usePlayback'
import { PlaybackFailure } from '../PlaybackFailure'
import { PlayButton } from '../PlayButton'
import { useMiniPlayer } from '../useMiniPlayer'
import { ProgressLine } from './ProgressLine'

/**
 * Playlists and plans share one reader, so it is told the mode; the Bible reader needs no
 * parameter.
 */
function openReader(mode: AudioSourceTypes) {
  if (mode === AudioSourceTypes.BIBLE) navigateOrReturn(Routes.CHAPTER_DETAIL)
  else navigateOrReturn(Routes.PLAN_PLAYLIST_READER, { readerMode: mode })
}

/** The one-line player over the tabs and the playlist screens. */
export function CollapsedMiniPlayer() {
  const styles = useStyles()
  const colors = useColors()
  const { bottom } = useSafeAreaInsets()
  const { currentTrack, mode } = useAppSelector(({ player }) => player)
  // Above the tabs the safe area is part of the bar's offset. Without tabs the bar reaches the
  // screen's edge, and the same inset becomes padding inside it.
  const areTabsShown = useAppSelector(({ settings }) => settings.areTabsShown)
  const { bibleAudio, isPlaying, isLoading, onRetry } = useMiniPlayer()
  const { isBibleMode } = bibleAudio
  // Two kinds of failure count: a track that stopped with an error, and a chapter whose audio
  // request failed, which leaves no track but defines `onRetry`.
  const hasFailed = usePlaybackState() === 'failed' || Boolean(onRetry)
  const verse = usePlayingVerse()

  // Verse 0 means that no verse has begun, so "John 3" stays as it is, while verse 16 gives "John
  // 3:16".
  const title = verse ? `${currentTrack.title}:${verse}` : currentTrack.title
  // In Bible mode the track's ID starts with the Bible's: "ENGJXR-JHN-3" gives "ENGJXR". Other
  // tracks carry it in their metadata. Without a track the result is undefined.
  const bibleId = isBibleMode ? currentTrack.id?.split('-')[0] : currentTrack.metadata?.bibleId
  // A row already flips with the interface, so it is reversed only if the two directions differ. A
  // right-to-left Bible in a right-to-left interface needs no reversal.
  const isMirrored = useGetIsBibleRTL(bibleId) !== isRTL()
  const versionCode = changeJXRToESV(bibleId?.slice(3))
  // The outer row, the title's button and the title block share this, so that they reverse
  // together.
  const row = [styles.row, isMirrored && styles.mirrored]

  return (
    <View
      style={[
        styles.bar,
        areTabsShown ? { bottom: layout.TAB_BAR_HEIGHT + bottom } : { paddingBottom: bottom },
      ]}
      testID="collapsed-mini-player"
    >
      <View style={[row, styles.controls]}>
        <Touchable
          aria-label={`${translateText('expand')}: ${title} ${versionCode ?? ''}`.trim()}
          onPress={() => openReader(mode)}
          style={[row, styles.expand]}
        >
          <Icon name="chevron-up" color={colors.bodyText} />
          <View style={[row, styles.titleBlock, hasFailed && styles.aboveFailure]}>
            <Text variant="bodyTextTwo" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            {versionCode
              ? ['·', versionCode].map((text) => (
                  <Text key={text} variant="bodyTextTwo" style={fonts.bold}>
                    {text}
                  </Text>
                ))
              : null}
          </View>
        </Touchable>
        <View style={styles.play}>
          <PlayButton
            isPlaying={isPlaying}
            isLoading={isLoading}
            onRetry={onRetry}
            size={layout.HEADER_ICON_SIZE}
            color={colors.bodyText}
            testID="collapsed-play-button"
          />
        </View>
        {hasFailed && (
          // Outside the button, whose content screen readers do not announce.
          <View style={[styles.failure, isMirrored && styles.mirroredFailure]}>
            <PlaybackFailure color={colors.bodyText} />
          </View>
        )}
      </View>
      <ProgressLine />
    </View>
  )
}

/**
 * `start` and `end` follow the interface and not a reversed row, so `mirroredFailure` has to swap
 * the two insets to keep the message clear of the play button. The message lies over the title's
 * button and lets presses through to it.
 */
const useStyles = makeStyles((colors) => ({
  bar: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    backgroundColor: colors.panel,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  mirrored: { flexDirection: 'row-reverse' },
  controls: { height: layout.MINI_PLAYER_HEIGHT },
  expand: { flex: 1, alignSelf: 'stretch', gap: s(12), paddingHorizontal: s(20) },
  titleBlock: { flex: 1, justifyContent: 'center', gap: s(6) },
  aboveFailure: { marginBottom: vs(16) },
  failure: {
    position: 'absolute',
    start: s(56),
    end: s(84),
    bottom: vs(5),
    alignItems: 'center',
    pointerEvents: 'none',
  },
  mirroredFailure: { start: s(84), end: s(56) },
  title: { flexShrink: 1 },
  play: { marginHorizontal: s(10) },
}))
