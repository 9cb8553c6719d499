import * as v from 'valibot'

import {
  bookmarkSchema,
  highlightColorSchema,
  highlightSchema,
  noteSchema,
} from '@/core/records/annotation'
import { bibleDefaultsSchema, bibleSchema, bookSchema, filesetSchema } from '@/core/records/bible'
import { chapterFileSchema, verseSchema, verseTimestampSchema } from '@/core/records/chapter'
import { collectionDetailSchema, collectionSchema } from '@/core/records/collection'
import { copyrightSchema } from '@/core/records/copyright'
import { followJesusVerseSchema } from '@/core/records/decision'
import {
  filmChaptersSchema,
  filmLanguageSchema,
  gospelFilmFileSchema,
  personalWitnessingSchema,
} from '@/core/records/film'
import { countrySchema, languageSchema } from '@/core/records/geography'
import {
  dictionary,
  flag,
  key,
  list,
  nullish,
  number,
  optional,
  or,
  record,
  text,
  type Infer,
  type Schema,
} from '@/core/records/lenient'
import { pageMetaSchema } from '@/core/records/page'
import { planDaySchema, planSchema } from '@/core/records/plan'
import { playlistItemSchema, playlistItemTextSchema, playlistSchema } from '@/core/records/playlist'
import { librarySearchSchema, verseSearchSchema } from '@/core/records/search'
import { providerAccountSchema, userSchema } from '@/core/records/user'
import { isRecord } from '@/core/utils/isRecord'

import { isChapterMarkup } from './isChapterMarkup'
import { UnusableResponseError } from './UnusableResponseError'

const data = <Data>(schema: Schema<Data>) => record({ data: schema })

/** A list without paging counts as complete. */
const ONLY_PAGE = { currentPage: 1, totalPages: 1, lastPage: 1 }

const page = <Item>(item: Schema<Item>) =>
  record({
    data: list(item),
    meta: or(record({ pagination: pageMetaSchema }), { pagination: ONLY_PAGE }),
  })

const flatPage = <Item>(item: Schema<Item>) =>
  record({ ...pageMetaSchema.entries, data: list(item) })

const signedInUser = record({ ...userSchema.entries, apiToken: key })

/** The response to a write, whatever it holds, unless it reports an error in spite of its status. */
const acknowledgement = v.custom<unknown>(
  (body) => body !== undefined && !(isRecord(body) && body.error),
)

/** Also tells whether a book was dropped. */
const books = v.pipe(
  data(v.array(optional(bookSchema))),
  v.transform(({ data: sent }) => {
    const usable = sent.filter((book) => book !== undefined)
    return { data: usable, isComplete: usable.length === sent.length }
  }),
  v.check(({ data: usable, isComplete }) => isComplete || usable.length > 0),
)

const withUsableFilesets = v.object({
  filesets: v.object({
    hlxProd: v.pipe(v.array(filesetSchema), v.nonEmpty()),
    hlxVid: v.nullish(v.array(filesetSchema)),
  }),
})

/** A Bible requested alone must have filesets. Also tells whether one of them was dropped. */
const wholeBible = v.pipe(
  record({}),
  v.transform((sent): unknown => ({ ...sent, isComplete: v.is(withUsableFilesets, sent) })),
  record({ ...bibleSchema.entries, isComplete: flag }),
  v.check(({ filesets }) => Boolean(filesets?.hlxProd ?? filesets?.hlxVid)),
)

/** A single passage that was added comes without a list. */
const oneItem = v.pipe(
  playlistItemSchema,
  v.transform((item) => [item]),
)

/** Every response that the app reads, by the name that a request gives as its `schema`. */
const schemas = {
  unread: acknowledgement,

  languages: page(languageSchema),
  countries: page(countrySchema),
  bibles: page(bibleSchema),
  bible: data(wholeBible),
  books,
  bibleDefaults: dictionary(bibleDefaultsSchema),
  copyrights: list(copyrightSchema),
  chapterFileset: data(list(v.union([verseSchema, chapterFileSchema]))),
  markup: v.pipe(text, v.check(isChapterMarkup)),
  stream: v.pipe(text, v.startsWith('#EXTM3U')),
  timestamps: data(list(verseTimestampSchema)),
  verses: data(list(verseSchema)),
  chapterFiles: data(list(chapterFileSchema)),
  downloadProbe: data(v.array(v.unknown())),

  verseSearch: verseSearchSchema,
  librarySearch: librarySearchSchema,
  // Matched to the request by position, so none may be dropped. Any other field would replace the verse's own.
  checkedPassages: v.array(v.object({ filesetId: optional(key), hasAudio: or(flag, false) })),

  login: signedInUser,
  registration: data(signedInUser),
  tokenCheck: record({ valid: flag, user: optional(userSchema) }),
  accounts: list(providerAccountSchema),
  account: providerAccountSchema,

  bookmarks: page(bookmarkSchema),
  highlights: page(highlightSchema),
  notes: page(noteSchema),
  annotations: record({
    bookmarks: or(list(bookmarkSchema), []),
    highlights: or(list(highlightSchema), []),
    notes: or(list(noteSchema), []),
  }),
  note: noteSchema,
  created: data(record({ id: number })),
  createdHighlight: data(
    record({ id: number, hlxData: optional(v.union([highlightSchema, list(highlightSchema)])) }),
  ),
  // The note is stored by now, so only its id is required: a failure would have it sent again.
  createdNote: data(record({ id: number, verseText: nullish(text), bibleName: optional(text) })),
  highlightColors: list(highlightColorSchema),

  playlists: flatPage(playlistSchema),
  playlist: playlistSchema,
  playlistItems: v.union([v.array(playlistItemSchema), oneItem]),
  playlistItemText: playlistItemTextSchema,
  plans: flatPage(planSchema),
  plan: planSchema,
  // Without its days the plan would pass for an empty one.
  wholePlan: record({ ...planSchema.entries, days: v.array(planDaySchema) }),
  startedPlan: v.pipe(acknowledgement, record({ startDate: nullish(text) })),
  resetPlan: record({ plan: planSchema }),
  planDays: v.array(planDaySchema),

  collections: data(list(collectionSchema)),
  collection: collectionDetailSchema,
  followJesusVerses: list(followJesusVerseSchema),
  personalWitnessing: data(list(personalWitnessingSchema)),
  filmLanguages: list(filmLanguageSchema),
  // Every field is optional, so an error's body would pass for a film without clips.
  filmChapters: v.pipe(
    filmChaptersSchema,
    v.check(({ verses, fileName }) => verses !== undefined || fileName !== undefined),
  ),
  gospelFilms: data(list(gospelFilmFileSchema)),
}

export type SchemaName = keyof typeof schemas
export type Parsed<Name extends SchemaName> = Infer<(typeof schemas)[Name]>

export function parseResponse(name: SchemaName, body: unknown): unknown {
  const result = v.safeParse(schemas[name], body)
  // The issues quote the response, which may hold a token or a private note.
  if (!result.success) throw new UnusableResponseError(name)
  return result.output
}
