import { z } from 'zod'

import { filesetsOf, findBible, findBook } from '../catalogue/bibles'
import { isAudio } from '../catalogue/filesets'
import { check, count, optional } from '../http/input'
import { mentions, now } from '../values'
import type { World } from '../world'
import type { Annotation, AnnotationKind, User } from './records'

const text = optional(z.string())

const common = z.object({
  bible_id: text,
  book_id: z.string().regex(/^[A-Z0-9]{3}$/, 'Must be the id of a book, such as JHN.'),
  book_name: text,
  chapter: count,
  verse_start: count,
  verse_end: optional(count),
  verse_text: text,
  created_at: text,
  updated_at: text,
})
const highlight = z.object({
  highlighted_color: z.string().min(1),
  highlight_start: optional(z.coerce.number()),
  highlighted_words: optional(z.coerce.number()),
})
const note = z.object({ notes: z.string(), title: text })

type Place = Pick<Annotation, 'bible_id' | 'book_id'>

export function audioFilesetsOf({ bible_id, book_id }: Place) {
  const bible = findBible(bible_id)
  const book = bible && findBook(bible, book_id)
  return (bible && book ? filesetsOf(bible, book) : [])
    .filter(isAudio)
    .map(({ id, type }) => ({ id, set_type_code: type }))
}

/** Makes a record of the given kind from what was sent; unknown fields are dropped. */
export function toAnnotation(
  kind: AnnotationKind,
  ids: Pick<Annotation, 'id' | 'user_id'>,
  sent: Record<string, unknown>,
): Annotation {
  const fields = check(common, {
    ...sent,
    chapter: sent.chapter ?? sent.chapter_start,
    verse_start: sent.verse_start ?? sent.verse,
  })
  const bible = findBible(fields.bible_id)
  const record = {
    ...ids,
    ...fields,
    book_name: fields.book_name ?? (bible && findBook(bible, fields.book_id)?.name),
    verse_end: fields.verse_end ?? fields.verse_start,
    created_at: fields.created_at ?? now(),
    updated_at: fields.updated_at ?? now(),
  }
  switch (kind) {
    case 'bookmarks':
      return { ...record, verse: record.verse_start }
    case 'highlights':
      return { ...record, ...check(highlight, sent), audio_filesets: audioFilesetsOf(record) }
    case 'notes':
      return {
        ...record,
        ...check(note, sent),
        bible_name: bible?.name,
        v2_id: null,
        bookmark: null,
      }
  }
}

export const annotationsOf = (world: World, user: User | undefined, kind: AnnotationKind) =>
  world.annotations()[kind].filter((record) => record.user_id === user?.id)

export const quotes = (wanted: string, record: Annotation) =>
  mentions(wanted, record.verse_text, record.book_name)

/** Spells an `rgba(…)` colour as `#rrggbb`, and leaves any other as it is. */
function toHex(color: string) {
  const channels = /^rgba?\((\d+), *(\d+), *(\d+)/.exec(color)?.slice(1)
  return channels
    ? `#${channels.map((channel) => Number(channel).toString(16).padStart(2, '0')).join('')}`
    : color
}

export const withHexColor = (record: Annotation) => ({
  ...record,
  highlighted_color: record.highlighted_color && toHex(record.highlighted_color),
})

/**
 * `colors` is comma-separated, and commas also occur inside `rgba(…)`. Without it everything
 * matches.
 */
export function hasColor(colors: string, { highlighted_color: color = '' }: Annotation) {
  const wanted = colors.match(/rgba?\([^)]*\)|[^,]+/g)
  return !wanted || wanted.some((one) => toHex(one).toLowerCase() === toHex(color).toLowerCase())
}
