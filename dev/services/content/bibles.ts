import { Hono } from 'hono'

import { filesetsOf, getBible, type Bible } from '../catalogue/bibles'
import { isVideo } from '../catalogue/filesets'
import type { Book } from '../catalogue/scripture'
import languages from '../data/languages.json'
import { pageWithMeta } from '../http/paging'
import { sampleBibles } from '../samples/bibles'
import { copyrightsOf } from '../samples/copyrights'
import { mentions, range } from '../values'

const LATIN = { name: 'Latin', direction: 'ltr', script: 'Latn' }

const unlessEmpty = <T>(list: T[]) => (list.length > 0 ? list : undefined)

function bibleRecord({ id, name, iso, filesets }: Bible) {
  const language = languages.find((candidate) => candidate.iso === iso)
  return {
    abbr: id,
    name,
    vname: name,
    language: language?.name,
    language_id: language?.id,
    iso,
    filesets: unlessEmpty(filesets) && {
      'hlx-prod': unlessEmpty(filesets.filter((fileset) => !isVideo(fileset))),
      'hlx-vid': unlessEmpty(filesets.filter(isVideo)),
    },
  }
}

const bookRecord = ({ id, name, testament, chapters }: Book) => ({
  book_id: id,
  name,
  testament,
  chapters: range(1, chapters.length),
})

const booksWithContent = (bible: Bible) =>
  bible.books().map((book, n, books) => ({
    ...bookRecord(book),
    book_order: n + 1,
    testament_order: books.filter((other) => other.testament === book.testament).indexOf(book) + 1,
    content_types: [...new Set(filesetsOf(bible, book).map(({ type }) => type))],
    verses_count: book.chapters.map(({ length }, index) => ({
      chapter: index + 1,
      verses: length,
    })),
  }))

export const bibleRoutes = () =>
  new Hono()
    .get('/bibles', (c) => {
      const iso = c.req.query('language_code')
      const found = sampleBibles.filter((bible) => !iso || bible.iso === iso)
      return c.json(pageWithMeta(c, found.map(bibleRecord)))
    })
    .get('/bibles/search/:text', (c) => {
      const found = sampleBibles
        .map(bibleRecord)
        .filter(({ abbr, name, language }) =>
          mentions(c.req.param('text'), abbr, abbr.replace('JXR', 'ESV'), name, language),
        )
      return c.json(pageWithMeta(c, found))
    })
    .get('/bibles/:id', (c) => {
      const bible = getBible(c.req.param('id'))
      const books = bible.books().map(bookRecord)
      return c.json({ data: { ...bibleRecord(bible), alphabet: bible.alphabet ?? LATIN, books } })
    })
    .get('/bibles/:id/book', (c) => c.json({ data: booksWithContent(getBible(c.req.param('id'))) }))
    .get('/bibles/:id/copyright', (c) => c.json(copyrightsOf(c, getBible(c.req.param('id')))))
