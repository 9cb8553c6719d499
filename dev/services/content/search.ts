import { Hono } from 'hono'
import { z } from 'zod'

import { findChapter, getBible, hasPlainText, verseRecords, type Bible } from '../catalogue/bibles'
import { isAudio } from '../catalogue/filesets'
import { check, count, optional, readBody } from '../http/input'
import { pageWithMeta } from '../http/paging'
import { mentions } from '../values'

const searchQuery = z.object({
  fileset_id: z.string(),
  query: z.string().min(1),
  book_id: optional(z.string().transform((ids) => ids.split(','))),
})

const passages = z.array(
  z.looseObject({ fileset_id: z.string().nullish(), book_id: z.string(), chapter_start: count }),
)

export const searchAudioFilesets = (bible: Bible) =>
  bible.filesets.filter(isAudio).map(({ id, type, size }) => ({
    id,
    asset_id: 'hlx-prod',
    set_type_code: type,
    set_size_code: size,
  }))

export const searchRoutes = () =>
  new Hono()
    .get('/search', (c) => {
      const { fileset_id: bibleId, query, book_id: bookIds } = check(searchQuery, c.req.query())
      const bible = getBible(bibleId)
      const found = (hasPlainText(bible) ? bible.books() : [])
        .filter((book) => !bookIds || bookIds.includes(book.id))
        .flatMap((book) => book.chapters.flatMap((_, n) => verseRecords(book, n + 1)))
        .filter((verse) => mentions(query, verse.verse_text))
      return c.json({
        audio_filesets: searchAudioFilesets(bible),
        verses: pageWithMeta(c, found, 25),
      })
    })
    .post('/bibles/filesets/check/types', async (c) => {
      const checked = (await readBody(c, passages)).map((item) => {
        const chapter = findChapter(item.fileset_id ?? '', item.book_id, item.chapter_start)
        const has_audio = chapter !== undefined && isAudio(chapter.fileset)
        return { fileset_id: item.fileset_id, has_audio }
      })
      return c.json(checked)
    })
