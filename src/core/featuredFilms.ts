import { config } from '@/config'
import type { TextKey } from '@/i18n/translate'
import gospelFilms from '@/resources/images/gospel-films.png'
import jesusFilm from '@/resources/images/jesus_film.png'

import { FilmTypes, ListItemTypes } from './appTypes'

export interface FeaturedFilm {
  /** In English; screens show the interface text of the film's name. */
  name: string
  image: number
  type: typeof ListItemTypes.VIDEO
  filmType: FilmTypes
  description: TextKey
  /** The film project's web site. */
  url: string
  copyright: string
}

/**
 * Typed as a pair, so adding or removing a film fails to compile until the type changes too.
 */
export const featuredFilms: readonly [FeaturedFilm, FeaturedFilm] = [
  {
    name: 'Gospel Films',
    image: gospelFilms,
    type: ListItemTypes.VIDEO,
    filmType: FilmTypes.GOSPEL_FILMS,
    description: 'broughtToLifeInVisual',
    url: config.gospelFilmsUrl,
    copyright: 'Video: Courtesy of LUMO Project Films',
  },
  {
    name: 'The Jesus Film',
    image: jesusFilm,
    type: ListItemTypes.VIDEO,
    filmType: FilmTypes.JESUS_FILM,
    description: 'thisFilmIsAPerfect',
    url: config.jesusFilmUrl,
    copyright: config.jesusFilmCopyright,
  },
]
