import { Hono, type Context } from 'hono'

import { getSource } from '../catalogue/bibles'
import { absoluteUrl, pictureUrl } from '../http/urls'
import { fail } from '../http/httpError'
import { FILM_SECONDS } from '../media/lengths'
import {
  englishJesusFilm,
  gospelClips,
  jesusFilms,
  type GospelClip,
  type JesusFilm,
} from '../samples/films'

function jesusFilmRecord(c: Context, { iso, verses, clips }: JesusFilm) {
  const file = (name: string, id: string) =>
    absoluteUrl(c, `/media/film/${name}.mp4?chapter_id=${id}&lang=${iso}`)
  const meta = clips.map(
    ({ id, title, description, picture }) =>
      [
        id,
        {
          title,
          short_description: description,
          long_description: description,
          thumbnail: pictureUrl(c, picture),
          thumbnail_high: pictureUrl(c, picture),
          file_name: /^\d+$/.test(id) ? file(id, id) : absoluteUrl(c, '/media/film/bonus.mp4'),
        },
      ] as const,
  )
  return {
    verses,
    meta: Object.fromEntries(meta),
    duration_in_milliseconds: FILM_SECONDS * 1000,
    file_name: file('full', '6100'),
  }
}

function gospelClipRecord(c: Context, filesetId: string, clip: GospelClip) {
  const { book, bookName, chapter, verses, picture, isStream } = clip
  const file = `${[book, chapter, ...verses].join('-')}.${isStream ? 'm3u8' : 'mp4'}`
  return {
    book_id: book,
    book_name: bookName,
    chapter_start: chapter,
    chapter_end: chapter,
    verse_start: verses[0],
    verse_end: verses[1],
    ...(picture
      ? {
          duration: FILM_SECONDS,
          path: absoluteUrl(c, `/media/bible/filesets/${filesetId}/${file}`),
          thumbnail: pictureUrl(c, picture),
        }
      : { empty: true }),
  }
}

export const filmRoutes = () =>
  new Hono()
    .get('/arclight/jesus-film/languages', (c) =>
      c.json(jesusFilms.map(({ id, iso, name }) => ({ jesus_film_id: id, iso, name }))),
    )
    .get('/arclight/jesus-film/chapters', (c) => {
      // Most sample languages name a film, and the English one is served in place of theirs.
      const film =
        jesusFilms.find(({ id }) => String(id) === c.req.query('arclight_id')) ??
        jesusFilms.find(({ iso }) => iso === c.req.query('iso')) ??
        englishJesusFilm
      return c.json(jesusFilmRecord(c, film))
    })
    .get('/bibles/filesets/:fileset', (c) => {
      const { id } = getSource(c.req.param('fileset')).fileset
      const clips = gospelClips[id] ?? fail(404, 'This fileset holds no films.')
      return c.json({ data: clips.map((clip) => gospelClipRecord(c, id, clip)) })
    })
