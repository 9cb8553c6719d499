import { Hono, type Context } from 'hono'

import { findBook, findChapter, getSource, verseRecords, type Chapter } from '../catalogue/bibles'
import { isAudio, isVideo } from '../catalogue/filesets'
import { absoluteUrl, pictureUrl } from '../http/urls'
import { fail } from '../http/httpError'
import { recordingOf, type Recording } from '../media/recording'
import { range } from '../values'
import type { World } from '../world'

const BOOK = '/:fileset/:book{[A-Z0-9]{3}}'
const CHAPTER = `${BOOK}/:chapter{[0-9]+}`

function chapterOf(params: Record<'fileset' | 'book' | 'chapter', string>) {
  const { fileset } = getSource(params.fileset)
  return findChapter(fileset.id, params.book, Number(params.chapter))
}

function downloadable(filesetId: string) {
  const source = getSource(filesetId)
  return source.bible.downloadable && !isVideo(source.fileset)
    ? source
    : fail(404, 'This fileset cannot be downloaded.')
}

const timestampRecords = ({ book, number }: Chapter, { starts }: Recording) =>
  starts.map((timestamp, n) => ({
    book: book.id,
    chapter: String(number),
    verse_start: String(n + 1),
    timestamp,
  }))

export function chapterRoutes(world: World) {
  function entries(c: Context, chapter: Chapter | undefined, use: 'play' | 'download'): object[] {
    if (!chapter || isVideo(chapter.fileset)) return []
    const { bible, fileset, book, number, verses } = chapter
    const bookName = bible.bracketedNames ? `['${book.name}']` : book.name
    if (fileset.type === 'text_plain') return verseRecords(book, number, bookName)

    const entry = {
      book_id: book.id,
      book_name: bookName,
      chapter_start: number,
      chapter_end: number,
      verse_start: 1,
      verse_end: verses.length,
    }
    if (fileset.type === 'text_format') {
      return [
        { ...entry, path: absoluteUrl(c, `/media/text/${bible.id}/${book.id}/${number}.html`) },
      ]
    }
    const place = `${fileset.id}/${book.id}/${number}`
    const streamed = use === 'play' && fileset.type.endsWith('stream')
    return [
      {
        ...entry,
        timestamp: null,
        duration: Math.round(recordingOf(world, chapter).duration),
        thumbnail: pictureUrl(c, 'art.png'),
        path: absoluteUrl(
          c,
          streamed ? `/media/stream/${place}.m3u8` : `/media/audio/${place}.mp3`,
        ),
      },
    ]
  }

  return new Hono()
    .get(`/bibles/filesets${CHAPTER}`, (c) =>
      c.json({ data: entries(c, chapterOf(c.req.param()), 'play') }),
    )
    .get(`/timestamps${CHAPTER}`, (c) => {
      const chapter = chapterOf(c.req.param())
      const timed = chapter && isAudio(chapter.fileset) && !chapter.bible.untimed
      return c.json({ data: timed ? timestampRecords(chapter, recordingOf(world, chapter)) : [] })
    })
    .get('/download/:fileset', (c) =>
      c.json({ data: [{ id: downloadable(c.req.param('fileset')).fileset.id }] }),
    )
    .get(`/download${BOOK}`, (c) => {
      const { bible, fileset } = downloadable(c.req.param('fileset'))
      const bookId = c.req.param('book')
      const data = range(1, findBook(bible, bookId)?.chapters.length ?? 0).flatMap((number) =>
        entries(c, findChapter(fileset.id, bookId, number), 'download'),
      )
      return c.json({ data })
    })
    .get(`/download${CHAPTER}`, (c) => {
      downloadable(c.req.param('fileset'))
      return c.json({ data: entries(c, chapterOf(c.req.param()), 'download') })
    })
}
