import { gunzipSync } from 'node:zlib'

import { z } from 'zod'

import { dataFile } from '../dataFile'
import { lazy } from '../lazy'
import { range } from '../values'

const bookSchema = z.object({
  id: z.string(),
  name: z.string(),
  testament: z.enum(['OT', 'NT', 'AP']),
  /** An empty string is a verse number that the version does not have. */
  chapters: z.array(z.array(z.string())),
})

export type Book = z.infer<typeof bookSchema>

/** Read on first use and never changed, so the instances of one process share it. */
export const storedBooks = (file: string) =>
  lazy(() => {
    const json = gunzipSync(dataFile('scripture', file)).toString()
    return z.object({ books: z.array(bookSchema) }).parse(JSON.parse(json)).books
  })

export type SampleLine = (verse: number, chapter: number) => string

const VERSES_OF_JOHN = [51, 25, 36, 54]

export const sampleChapters = (verseCounts: number[], line: SampleLine) =>
  verseCounts.map((verses, n) => range(1, verses).map((verse) => line(verse, n + 1)))

export const sampleJohn = (name: string, line: SampleLine, chapters = 3): Book => ({
  id: 'JHN',
  name,
  testament: 'NT',
  chapters: sampleChapters(VERSES_OF_JOHN.slice(0, chapters), line),
})
