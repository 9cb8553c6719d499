import { Hono } from 'hono'
import { z } from 'zod'

import { findBook, getBible, hasPlainText, verseRecords, type Bible } from '../catalogue/bibles'
import { searchAudioFilesets } from '../content/search'
import { check, optional } from '../http/input'
import { onePage } from '../http/paging'
import { fail } from '../http/httpError'
import { defaultBibles } from '../samples/bibles'

const DECISION_PLACES: [book: string, chapter: number, first: number, last?: number][] = [
  ['2PE', 3, 18],
  ['ROM', 10, 13],
  ['JHN', 5, 24],
  ['JHN', 20, 31],
  ['JHN', 3, 16],
  ['ROM', 5, 8],
  ['JHN', 10, 27, 28],
  ['ROM', 3, 10],
  ['ROM', 3, 23],
  ['ROM', 6, 23],
  ['1CO', 15, 3, 4],
  ['EPH', 2, 8, 9],
  ['ROM', 10, 9],
  ['1JN', 1, 9],
  ['REV', 3, 20],
  ['MRK', 1, 15],
  ['JHN', 1, 12],
]

const TESTAMENTS = { oldTestament: 'OT', newTestament: 'NT' }
const testamentQuery = z.object({ testament: optional(z.enum(['oldTestament', 'newTestament'])) })

const decisionVerses = (bible: Bible) =>
  DECISION_PLACES.map(([bookId, chapter, first, last]) => {
    const book = findBook(bible, bookId)
    const text = (book?.chapters[chapter - 1] ?? [])
      .slice(first - 1, last ?? first)
      .map((verse) => ({ verse_text: verse, book_name_alt: book?.name }))
    return { book_id: bookId, chapter, verse_start: first, verse_end: last ?? null, text }
  }).filter(({ text }) => text.length > 0)

/** People ask for "Psalm 23", though the book is "Psalms". */
const typedBook = (bible: Bible, typed: string) =>
  bible
    .books()
    .find(({ id, name }) =>
      [id, name, name.replace(/s$/, '')].some((one) => one.toLowerCase() === typed.toLowerCase()),
    )

export const verseRoutes = () =>
  new Hono()
    .get('/bibles/defaults/types', (c) => {
      const key = c.req.query('language_code') ?? ''
      return c.json({ [key]: defaultBibles.get(key) })
    })
    .get('/bibles/:id/follow_jesus_verses', (c) => {
      const bible = getBible(c.req.param('id'))
      if (!hasPlainText(bible)) fail(404, 'Bible text filesets not found')
      return c.json(decisionVerses(bible))
    })
    .on(
      'GET',
      [
        '/verse_search/:id/:book/:chapter{[0-9]+}',
        '/verse_search/:id/:book/:chapter{[0-9]+}/:verse{[0-9]+}',
      ],
      (c) => {
        const bible = getBible(c.req.param('id'))
        const { testament } = check(testamentQuery, c.req.query())
        const verse = c.req.param('verse')
        const book = hasPlainText(bible) ? typedBook(bible, c.req.param('book').trim()) : undefined
        const inScope = book && (!testament || book.testament === TESTAMENTS[testament])
        const found = (inScope ? verseRecords(book, Number(c.req.param('chapter'))) : []).filter(
          (record) => !verse || record.verse_start === Number(verse),
        )
        return c.json({ audio_filesets: searchAudioFilesets(bible), verses: onePage(found) })
      },
    )
