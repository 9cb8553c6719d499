import { z } from 'zod'

import { findChapter, findSource, type Bible } from '../catalogue/bibles'
import { isAudio, mediumOf, type Fileset } from '../catalogue/filesets'
import { count, optional } from '../http/input'
import { excerpt, recordingOf } from '../media/recording'
import { sum } from '../values'
import type { World } from '../world'
import type { Item, User } from './records'

/** Parses an item as the app sends it, without an id. */
export const sentItem = z
  .object({
    fileset_id: z.string().refine(findSource, 'No such fileset.'),
    book_id: z.string(),
    chapter_start: count,
    verse_start: optional(count),
    verse_end: optional(count),
  })
  .transform((sent, context): Omit<Item, 'id'> => {
    const place = { filesetId: sent.fileset_id, bookId: sent.book_id, chapter: sent.chapter_start }
    const length = findChapter(place.filesetId, place.bookId, place.chapter)?.verses.length ?? 0
    const first = sent.verse_start ?? 1
    const last = Math.min(sent.verse_end ?? sent.verse_start ?? length, length)
    if (first > last) context.addIssue('The fileset does not hold this passage.')
    return sent.verse_start ? { ...place, verses: { first, last } } : place
  })

function resolve(world: World, item: Item) {
  const chapter = findChapter(item.filesetId, item.bookId, item.chapter)
  if (!chapter) throw new Error(`Item ${item.id} names a chapter that its fileset lacks`)
  const cues = isAudio(chapter.fileset) ? excerpt(recordingOf(world, chapter), item.verses) : []
  return { ...chapter, ...(item.verses ?? { first: 1, last: chapter.verses.length }), cues }
}

export function itemText(world: World, item: Item) {
  const { bible, verses, first, last, cues } = resolve(world, item)
  const hasText = bible.filesets.some((fileset) => mediumOf(fileset) === 'text')
  const timed = bible.untimed ? [] : cues.filter(({ part }) => part > 0)
  return {
    text: hasText ? verses.slice(first - 1, last) : null,
    timestamps: Object.fromEntries(timed.map(({ part, start }) => [part, start])),
  }
}

export function itemRecord(world: World, user: User | undefined, item: Item, withText = false) {
  const { bible, book, first, last, cues } = resolve(world, item)
  const { text, timestamps } = itemText(world, item)
  return {
    id: item.id,
    fileset_id: item.filesetId,
    bible_id: bible.id,
    book_id: book.id,
    chapter_start: item.chapter,
    chapter_end: item.chapter,
    verse_start: item.verses?.first ?? null,
    verse_end: item.verses?.last ?? null,
    full_chapter: !item.verses,
    verses: last - first + 1,
    duration: Math.round(sum(cues.map((cue) => cue.seconds))),
    completed: user?.completedItems.has(item.id) ?? false,
    metadata: {
      bible_id: bible.id,
      bible_name: bible.name,
      bible_vname: bible.name,
      book_name: book.name,
    },
    item_timestamps: timestamps,
    ...(withText && { verse_text: text, ...(!text && { has_audio: cues.length > 0 }) }),
  }
}

/** The same passage in another Bible, if that has it in the same medium. */
export function translateItem(world: World, item: Item, target: Bible): Item | undefined {
  const { fileset: source } = resolve(world, item)
  const likeness = ({ type, bitrate }: Fileset) =>
    Number(type === source.type) + 2 * Number(bitrate !== '16kbps')
  const [chapter] = target.filesets
    .filter((fileset) => mediumOf(fileset) === mediumOf(source))
    .sort((a, b) => likeness(b) - likeness(a))
    .flatMap(({ id }) => findChapter(id, item.bookId, item.chapter) ?? [])
  if (!chapter || (item.verses?.last ?? 0) > chapter.verses.length) return undefined
  return { ...item, id: world.nextId(), filesetId: chapter.fileset.id }
}
