import { FilmTypes } from '@/core/appTypes'
import { featuredFilms, type FeaturedFilm } from '@/core/featuredFilms'
import { translateText } from '@/i18n/translate'

/** The film's record, with its name and credit in the interface language. */
export function getFeaturedFilm(filmType: FilmTypes): FeaturedFilm {
  const [gospelFilms, jesusFilm] = featuredFilms
  if (filmType !== FilmTypes.GOSPEL_FILMS)
    return { ...jesusFilm, name: translateText('jesusFilms') }

  const [, producer = ''] = gospelFilms.copyright.split('of')
  return {
    ...gospelFilms,
    name: translateText('gospelFilms'),
    copyright: translateText('courtesyOf') + producer,
  }
}
