import { useNavigation } from '@react-navigation/native'
import { useMemo, type ReactNode } from 'react'

import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import type { ListRow } from '@/components/rows/ListRow'
import { Text } from '@/components/Text'
import { FilmTypes } from '@/core/appTypes'
import type { FilmClip } from '@/core/records/film'
import { Routes, type RouteParams } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { textAlignAt } from '@/theme/typography'

import { FilmDetailDescription } from './FilmDetailDescription'
import { FilmDetailHeader } from './FilmDetailHeader'
import { getFeaturedFilm } from './getFeaturedFilm'
import { NoClips, type ClipsLoad } from './NoClips'
import { useFilmDetailHeader } from './useFilmDetailHeader'

interface Props {
  /** Also what a shared link carries. */
  params: RouteParams['DISCOVER_FILM_DETAIL']
  videos: (ListRow & FilmClip)[]
  load: ClipsLoad
  selectedLanguage?: string
  wholeFilm?: FilmClip
  gospelBibleName?: string
  bookButton?: ReactNode
}

/** The page that both films share. */
export function FilmDetailContent(props: Props) {
  const { params, videos, load, selectedLanguage, wholeFilm } = props
  const navigation = useNavigation<ScreenNavigation>()
  const listEnd = useSafeListEnd()
  const isGospelFilms = params.filmType === FilmTypes.GOSPEL_FILMS
  const film = getFeaturedFilm(params.filmType)
  const onScroll = useFilmDetailHeader(film.name, params)

  const title = translateText('filmClipsNumber', { number: videos.length })
  const sections = useMemo(() => {
    const rightTitle = (
      <Text
        variant="bodyTextTwo"
        color="secondaryText"
        numberOfLines={1}
        // A long name is cut off, not the heading beside it.
        style={{ flex: 1, textAlign: textAlignAt('end') }}
      >
        {selectedLanguage}
      </Text>
    )
    return [{ title, rightTitle, data: videos }]
  }, [title, selectedLanguage, videos])

  const play = (clip: FilmClip) =>
    navigation.navigate(Routes.VIDEO_SCREEN, { film: clip, clips: videos })
  const changeLanguage = () =>
    navigation.navigate(Routes.DISCOVER_ALL_LANGUAGES, { settingFilmLanguage: true, isGospelFilms })

  return (
    <List
      data={sections}
      hasSections={!isGospelFilms}
      onItemPressed={play}
      onScroll={onScroll}
      contentContainerStyle={listEnd}
      ListHeaderComponent={
        <>
          <FilmDetailHeader
            film={film}
            gospelBibleName={props.gospelBibleName}
            isFilmLoading={!isGospelFilms && load.isLoading}
            onPlayPress={wholeFilm && (() => play({ ...wholeFilm, title: film.name }))}
            onChangeLanguagePress={params.hideChangeLanguageButton ? undefined : changeLanguage}
          />
          <FilmDetailDescription
            text={translateText(film.description)}
            onReadMore={() => navigation.navigate(Routes.DISCOVER_FILM_DESCRIPTION, { film })}
          />
          {props.bookButton}
        </>
      }
      ListEmptyComponent={
        <NoClips load={load} language={selectedLanguage} hasWholeFilm={!!wholeFilm} />
      }
      testID="film-detail"
    />
  )
}
