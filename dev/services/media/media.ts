import { Hono, type Context } from 'hono'
import { getMimeType } from 'hono/utils/mime'
import { z } from 'zod'

import { findBook, findChapter, getBible, type Chapter } from '../catalogue/bibles'
import { isAudio } from '../catalogue/filesets'
import { dataFile, hasDataFile } from '../dataFile'
import { absoluteUrl } from '../http/urls'
import { check } from '../http/input'
import { CONTENT_KEY, requireKey } from '../http/keys'
import { fail } from '../http/httpError'
import { sendFile } from '../http/sendFile'
import type { World } from '../world'
import { HLS_TYPE, hlsList } from './hls'
import { FILM_SECONDS } from './lengths'
import { markupPage } from './markupPage'
import { excerpt, recordingOf, type VerseRange } from './recording'
import { transportStream } from './transportStream'

const PASSAGE = /^(\w+)-(\w{3})-(\d+)-([1-9]\d*|)-([1-9]\d*|)$/
const segmentQuery = z.object({ at: z.coerce.number().min(0).max(36_000) })

interface Passage {
  chapter: Chapter
  verses?: VerseRange
}

function audioChapter(params: Record<'fileset' | 'book' | 'chapter', string>) {
  const chapter = findChapter(params.fileset, params.book, parseInt(params.chapter))
  return chapter && isAudio(chapter.fileset) ? chapter : fail(404, 'No such audio.')
}

function parsePassage(text: string): Passage {
  const [, fileset = '', book = '', number = '', from, to] = PASSAGE.exec(text) ?? []
  const chapter = audioChapter({ fileset, book, chapter: number })
  if (!from) return { chapter }
  const first = Number(from)
  const last = Math.min(Number(to) || first, chapter.verses.length)
  return first <= last ? { chapter, verses: { first, last } } : fail(404, 'No such verses.')
}

function sendMp3(c: Context, world: World, { chapter, verses }: Passage) {
  const recording = recordingOf(world, chapter)
  const parts = recording.parts()
  const chosen = excerpt(recording, verses).flatMap(({ part }) => parts[part] ?? [])
  return sendFile(c, Buffer.concat(chosen), 'audio/mpeg')
}

function sendStream(c: Context, world: World, { chapter, verses }: Passage) {
  const folder = `/media/segment/${chapter.fileset.id}/${chapter.book.id}/${chapter.number}`
  const list = hlsList(excerpt(recordingOf(world, chapter), verses), ({ part, start }) =>
    absoluteUrl(c, `${folder}/${part}.ts?at=${start}`),
  )
  return sendFile(c, list, HLS_TYPE)
}

export const sendFilm = (c: Context) => sendFile(c, dataFile('media', 'film.mp4'), 'video/mp4')

function sendFilmStream(c: Context) {
  const list = hlsList([{ seconds: FILM_SECONDS }], () => absoluteUrl(c, '/media/segment/film.ts'))
  return sendFile(c, list, HLS_TYPE)
}

export const passageStreamRoutes = (world: World) =>
  new Hono().get('/playlists/:passage/item-hls', (c) =>
    sendStream(c, world, parsePassage(c.req.param('passage'))),
  )

export const passageFileRoutes = (world: World) =>
  new Hono().get('/playlists/:passage/item-mp3', (c) =>
    sendMp3(c, world, parsePassage(c.req.param('passage'))),
  )

export const mediaRoutes = (world: World) =>
  new Hono()
    .get('/audio/:fileset/:book/:chapter{[0-9]+\\.mp3}', (c) =>
      sendMp3(c, world, { chapter: audioChapter(c.req.param()) }),
    )
    .get('/stream/:fileset/:book/:chapter{[0-9]+\\.m3u8}', requireKey(CONTENT_KEY), (c) =>
      sendStream(c, world, { chapter: audioChapter(c.req.param()) }),
    )
    .get('/segment/:fileset/:book/:chapter{[0-9]+}/:part{[0-9]+\\.ts}', (c) => {
      const parts = recordingOf(world, audioChapter(c.req.param())).parts()
      const part = parts[parseInt(c.req.param('part'))] ?? fail(404, 'No such segment.')
      const { at } = check(segmentQuery, c.req.query())
      return sendFile(c, transportStream(part, at), 'video/mp2t')
    })
    .get('/film/:file{[\\w-]+\\.mp4}', requireKey(CONTENT_KEY), sendFilm)
    .get('/bible/filesets/:fileset/:file{[\\w-]+\\.mp4}', requireKey(CONTENT_KEY), sendFilm)
    .get('/bible/filesets/:fileset/:file{[\\w-]+\\.m3u8}', requireKey(CONTENT_KEY), sendFilmStream)
    .get('/segment/film.ts', (c) => sendFile(c, dataFile('media', 'film.m2t'), 'video/mp2t'))
    .get('/picture/:file', (c) => {
      const file = c.req.param('file')
      const type = getMimeType(file)
      return type && hasDataFile('pictures', file)
        ? sendFile(c, dataFile('pictures', file), type)
        : fail(404, 'No such picture.')
    })
    .get('/text/:bible/:book/:chapter{[0-9]+\\.html}', (c) => {
      const number = parseInt(c.req.param('chapter'))
      const book = findBook(getBible(c.req.param('bible')), c.req.param('book'))
      const verses = book?.chapters[number - 1]
      return book && verses
        ? sendFile(c, markupPage(book, number, verses), 'text/html; charset=utf-8')
        : fail(404, 'No such chapter.')
    })
