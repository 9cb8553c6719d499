import { useMemo } from 'react'

import { getMappedJesusFilms } from '@/components/rows/filmRows'
import type { RouteParams } from '@/core/routes'

import { useGetFilmChapters } from '../../useGetFilmChapters'
import { FilmDetailContent } from './FilmDetailContent'

/** The whole film and its clips. */
export function JesusFilm({ params }: { params: RouteParams['DISCOVER_FILM_DETAIL'] }) {
  // Choosing a language replaces the parameters, so a link's `iso` holds only until then.
  const { language, jesusFilm, load } = useGetFilmChapters(params.iso)
  const currentJesusFilmId = language?.jesusFilmId
  const chapters = jesusFilm?.chapters
  const videos = useMemo(
    () => getMappedJesusFilms(chapters ?? []).map((row) => ({ ...row, currentJesusFilmId })),
    [chapters, currentJesusFilmId],
  )

  return (
    <FilmDetailContent
      params={{ ...params, iso: language?.iso ?? params.iso }}
      videos={videos}
      load={load}
      selectedLanguage={language?.name}
      wholeFilm={jesusFilm?.path ? { path: jesusFilm.path, currentJesusFilmId } : undefined}
    />
  )
}
