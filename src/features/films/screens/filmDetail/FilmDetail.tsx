import { FilmTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'

import { GospelFilms } from './GospelFilms'
import { JesusFilm } from './JesusFilm'

export function FilmDetail({ route: { params } }: ScreenProps<'DISCOVER_FILM_DETAIL'>) {
  const Film = params.filmType === FilmTypes.GOSPEL_FILMS ? GospelFilms : JesusFilm
  return <Film params={params} />
}
