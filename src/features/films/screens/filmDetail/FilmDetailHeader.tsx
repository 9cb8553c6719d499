import { LinearGradient } from 'expo-linear-gradient'
import { Image, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import { IconButton } from '@/components/controls/IconButton'
import { Text } from '@/components/Text'
import { ButtonTypes, FilmTypes } from '@/core/appTypes'
import type { FeaturedFilm } from '@/core/featuredFilms'
import { translateText } from '@/i18n/translate'
import { device } from '@/platform/device/device'
import { isRTL } from '@/platform/direction/direction'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  film: FeaturedFilm
  gospelBibleName?: string
  /** Shows a spinner in the play button. */
  isFilmLoading: boolean
  /** Each button is left out without its callback. */
  onPlayPress?: () => void
  onChangeLanguagePress?: () => void
}

export function FilmDetailHeader(props: Props) {
  const { film, gospelBibleName, isFilmLoading, onPlayPress, onChangeLanguagePress } = props
  const styles = useStyles()
  const { page, white } = useColors()
  const { top } = useSafeAreaInsets()
  const isGospelFilms = film.filmType === FilmTypes.GOSPEL_FILMS

  return (
    <View style={[styles.header, { paddingTop: top + layout.TAB_BAR_HEIGHT + vs(24) }]}>
      <View style={styles.picture} aria-hidden>
        <Image source={film.image} style={[styles.fill, isRTL() && styles.mirrored]} />
        {/* Fades the picture into the page, and keeps the texts legible in both themes. */}
        <LinearGradient
          colors={[`${page}99`, `${page}73`, `${page}66`, page]}
          locations={[0, 0.4, 0.8, 1]}
          style={styles.fade}
        />
      </View>
      <Text variant="headingFour" role="heading" style={styles.title}>
        {film.name}
      </Text>
      {isGospelFilms && (
        <Text variant="subtitleTwo" numberOfLines={1} style={styles.bibleName}>
          {gospelBibleName}
        </Text>
      )}
      {onChangeLanguagePress && (
        <Button
          type={ButtonTypes.GHOST_LIGHT}
          text={translateText(isGospelFilms ? 'changeBibleOrLanguage' : 'changeLanguage')}
          analyticsName="filmLanguage"
          onPress={onChangeLanguagePress}
          hitSlop={8}
          style={styles.language}
          addedTextStyle={styles.languageText}
          testID="film-language-button"
        />
      )}
      {(isFilmLoading || onPlayPress) && (
        <IconButton
          name="play-arrow"
          aria-label={translateText('play')}
          size={s(30)}
          color={white}
          isLoading={isFilmLoading}
          analyticsName="filmPlay"
          analyticsAttributes={{ name: film.name }}
          onPress={onPlayPress}
          style={styles.play}
          testID="film-play-button"
        />
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  header: {
    minHeight: vs(306) * (device.isTablet ? 1.05 : 1),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  picture: { position: 'absolute', top: 0, start: 0, end: 0, height: vs(280) },
  fill: { position: 'absolute', width: '100%', height: '100%' },
  // Where the picture ends between two pixels, its last line would shine through.
  fade: { position: 'absolute', top: 0, start: 0, end: 0, bottom: -1 },
  // The texts stand over the picture's quiet side.
  mirrored: { transform: [{ scaleX: -1 }] },
  // Small enough for a long word ("Evangeliorum") beside the boat on a narrow phone.
  title: { maxWidth: '75%', fontSize: ms(28), lineHeight: ms(34) },
  bibleName: { minHeight: ms(24) },
  language: {
    alignSelf: 'flex-start',
    minHeight: vs(32),
    maxWidth: '80%',
    paddingVertical: vs(4),
    backgroundColor: `${colors.page}80`,
  },
  languageText: { fontSize: ms(12), lineHeight: ms(15) },
  play: {
    position: 'absolute',
    end: layout.SCREEN_MARGIN,
    bottom: vs(12),
    width: s(52),
    height: s(52),
    backgroundColor: colors.brand,
  },
}))
