import * as v from 'valibot'

import { FilmTypes, ShareTypes } from '@/core/appTypes'
import { label, optional, or } from '@/core/records/lenient'
import { type RouteName, Routes } from '@/core/routes'
import { isSafeKey } from '@/core/utils/isSafeKey'

// Anybody can make a link, and its values end up in requests and file paths. So each known field is
// validated here, and every other field is dropped. A link opens without an optional field that is unusable.

const matching = (pattern: RegExp) =>
  v.pipe(v.union([v.string(), v.number()]), v.transform(String), v.regex(pattern))

const id = v.pipe(matching(/^[\w-]+$/), v.check(isSafeKey))
const webUrl = matching(/^https?:\/\/\S+$/i)
const wholeNumber = v.pipe(matching(/^\d{1,15}$/), v.transform(Number))

const text = optional(v.pipe(v.string(), v.nonEmpty()))
const author = optional(v.object({ id: wholeNumber, name: label }))

export const planParamsSchema = v.object({
  planId: id,
  user: author,
  planName: text,
  planUserName: text,
})

const filmSchema = v.pipe(
  v.looseObject({ fileset: optional(v.looseObject({})) }),
  v.transform(({ fileset, ...clip }) => ({
    ...clip,
    path: clip.path || clip.fileName,
    filesetId: clip.filesetId ?? fileset?.id,
  })),
  v.object({
    path: webUrl,
    id: optional(id),
    title: text,
    thumbnail: optional(webUrl),
    bookId: optional(id),
    bookName: text,
    chapterStart: optional(wholeNumber),
    chapterEnd: optional(wholeNumber),
    verseStart: optional(wholeNumber),
    verseEnd: optional(wholeNumber),
    filesetId: optional(id),
    jesusFilmId: optional(id),
    currentJesusFilmId: optional(id),
  }),
)

const link = <Type extends ShareTypes, Route extends RouteName, Entries extends v.ObjectEntries>(
  type: Type,
  routeName: Route,
  entries: Entries,
) =>
  v.pipe(
    v.object({
      type: v.literal(type),
      params: v.pipe(v.string(), v.parseJson(), v.object(entries)),
    }),
    v.transform((target) => [routeName, target.params] as const),
  )

const linkSchema = v.variant('type', [
  link(ShareTypes.CHAPTER, Routes.CHAPTER_DETAIL, {
    bibleId: id,
    bookId: id,
    chapter: wholeNumber,
    verse: optional(wholeNumber),
    title: text,
  }),
  link(ShareTypes.PLAN, Routes.DISCOVER_PLAN_DETAILS, planParamsSchema.entries),
  link(ShareTypes.PLAYLIST, Routes.DISCOVER_PLAYLIST_DETAILS, {
    playlistId: id,
    title: text,
    user: author,
  }),
  link(ShareTypes.LANGUAGE, Routes.DISCOVER_LANGUAGE_DETAIL, {
    language: v.object({ id: wholeNumber, iso: id, name: label, autonym: text }),
    showHeader: or(v.boolean(), true),
  }),
  link(ShareTypes.VIDEO_DETAIL, Routes.DISCOVER_FILM_DETAIL, {
    filmType: v.enum(FilmTypes),
    bibleId: optional(id),
    iso: optional(id),
    hideChangeLanguageButton: optional(v.boolean()),
  }),
  link(ShareTypes.VIDEO, Routes.VIDEO_SCREEN, { film: filmSchema }),
])
/** A route and its parameters. */
export type LinkTarget = v.InferOutput<typeof linkSchema>

/** The screen that a link opens; undefined when the link is invalid. */
export function readLinkTarget(payload: unknown): LinkTarget | undefined {
  const { success, output } = v.safeParse(linkSchema, payload)
  return success ? output : undefined
}
