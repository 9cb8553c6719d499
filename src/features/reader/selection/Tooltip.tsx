import { View } from 'react-native'

import { HighlightColorsFilter } from '@/components/controls/HighlightColorsFilter'
import { IconButton } from '@/components/controls/IconButton'
import { TooltipTypes } from '@/core/appTypes'
import { getLocale, translateText } from '@/i18n/translate'
import { translationInfo } from '@/i18n/translationInfo'
import { moveScreenReader } from '@/platform/screenReader/moveScreenReader'
import { useScreenReader } from '@/platform/screenReader/useScreenReader'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { ms, s } from '@/theme/scale'

import { TOOLTIP_HEIGHT, type TooltipLocation } from './placeVerseTooltip'

/** `label` exists in English only; other languages speak the text `name`. */
const buttons = [
  {
    type: TooltipTypes.BOOKMARK,
    icon: 'bookmark',
    label: 'add or remove bookmark',
    name: 'bookmarks',
  },
  {
    type: TooltipTypes.HIGHLIGHT,
    icon: 'marker',
    label: 'add or remove highlight',
    name: 'highlights',
  },
  { type: TooltipTypes.NOTE, icon: 'view-notes', label: 'add or remove note', name: 'note' },
  { type: TooltipTypes.SHARE, icon: 'share', label: 'share', name: 'share' },
  { type: TooltipTypes.MORE, icon: 'add', label: 'more options', name: 'addToPlaylistOrPlan' },
  { type: TooltipTypes.CLOSE, icon: 'close', label: 'close tooltip', name: 'close' },
] as const

export type VerseAction = (typeof buttons)[number]['type']

interface Props {
  location: TooltipLocation
  /** Only a stream can be cut into the verse ranges that playlists and plans hold. */
  offersStream: boolean
  /** False also while the chapter's recording is being looked up. */
  hasStreamingAudio: boolean
  isHighlightsMenuVisible: boolean
  /** Whether a button's press still waits for the service. */
  isBusy: (type: VerseAction) => boolean
  onTooltipPress: (type: VerseAction) => void
  onHighlightColorPress: (color: string) => void
}

/** The bar of actions beside the selected verses. */
export function Tooltip(props: Props) {
  const { location, offersStream, hasStreamingAudio, isHighlightsMenuVisible, ...on } = props
  const styles = useStyles()
  const isScreenReaderOn = useScreenReader()
  const isEnglish = translationInfo[getLocale()].iso6392T === 'eng'
  const shownButtons = buttons.filter(({ type }) => {
    if (type === TooltipTypes.CLOSE) return isScreenReaderOn
    return !isHighlightsMenuVisible && (type !== TooltipTypes.MORE || offersStream)
  })

  return (
    <View
      testID="tooltipContainer"
      role="toolbar"
      accessibilityViewIsModal
      style={[styles.tooltip, { top: location.top }]}
    >
      <View style={[styles.pointer, location.isBelow ? styles.pointerTop : styles.pointerBottom]} />
      {isHighlightsMenuVisible && (
        <HighlightColorsFilter
          onColorPressed={on.onHighlightColorPress}
          containerStyle={styles.highlightsContainer}
        />
      )}
      {shownButtons.map(({ type, icon, label, name }) => {
        const isDisabled = type === TooltipTypes.MORE && !hasStreamingAudio
        return (
          <IconButton
            key={type}
            // The tooltip follows all verses, so a screen reader would come to it last.
            ref={type === TooltipTypes.BOOKMARK ? moveScreenReader : undefined}
            disabled={isDisabled}
            isLoading={props.isBusy(type)}
            name={icon}
            size={24}
            color={darkTheme.tooltipIcon}
            rippleColor={darkTheme.scrim}
            aria-label={isEnglish ? label : translateText(name)}
            testID={`${icon}Button`}
            onPress={() => on.onTooltipPress(type)}
            style={[styles.button, isDisabled && styles.disabled]}
          />
        )
      })}
    </View>
  )
}

const POINTER_SIZE = 12

// White in both app themes, since the page under it does not follow them either.
const useStyles = makeStyles(() => ({
  tooltip: {
    position: 'absolute',
    alignSelf: 'center',
    height: TOOLTIP_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 8,
    borderRadius: 14,
    backgroundColor: darkTheme.white,
    boxShadow: '0 0 1px #00000066, 0 4px 16px #00000047',
  },
  pointer: {
    position: 'absolute',
    start: '50%',
    marginStart: -POINTER_SIZE / 2,
    width: POINTER_SIZE,
    height: POINTER_SIZE,
    backgroundColor: darkTheme.white,
    transform: [{ rotate: '45deg' }],
  },
  pointerTop: { top: -POINTER_SIZE / 2, boxShadow: '-1px -1px 1px #0000001A' },
  pointerBottom: { bottom: -POINTER_SIZE / 2, boxShadow: '1px 1px 1px #0000001A' },
  button: { width: 44, height: 44, marginHorizontal: 2 },
  disabled: { opacity: 0.3 },
  highlightsContainer: { width: s(240), paddingHorizontal: ms(12) },
}))
