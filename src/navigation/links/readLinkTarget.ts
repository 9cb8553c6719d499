import { FilmTypes, ShareTypes } from '@/core/appTypes'
import type { FilmClip } from '@/core/records/film'
import { Routes, type RouteParams } from '@/core/routes'
import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'

// Anybody can make a link, and its values end up in requests and file paths. So each known field is
// validated here, and every other field is dropped.

type Fields = Record<string, unknown>

function refuse(): never {
  throw new Error('Not a value that a link may carry')
}

const matching = (pattern: RegExp) => (value: unknown) =>
  (typeof value === 'string' || typeof value === 'number') && pattern.test(String(value))
    ? String(value)
    : refuse()

const word = matching(/^[\w-]+$/)
const id = (value: unknown) => (isSafeKey(word(value)) ? word(value) : refuse())
const webUrl = matching(/^https?:\/\/\S+$/i)
const wholeNumber = (value: unknown) => Number(matching(/^\d{1,15}$/)(value))
const text = (value: unknown) => (typeof value === 'string' ? value : refuse())
const flag = (value: unknown) => (typeof value === 'boolean' ? value : refuse())
const record = (value: unknown) => (isRecord(value) ? value : refuse())
const filmType = (value: unknown) =>
  Object.values(FilmTypes).find((type) => type === value) ?? refuse()

const optional = <Value>(check: (value: unknown) => Value, value: unknown) =>
  value === undefined || value === null || value === '' ? undefined : check(value)

function author(value: unknown) {
  const user = record(value)
  return { id: wholeNumber(user.id), name: optional(text, user.name) ?? '' }
}

function language(value: unknown) {
  const fields = record(value)
  return {
    id: wholeNumber(fields.id),
    iso: id(fields.iso),
    name: text(fields.name),
    autonym: optional(text, fields.autonym),
  }
}

function film(value: unknown): FilmClip {
  const clip = record(value)
  return {
    path: webUrl(clip.path || clip.fileName),
    id: optional(id, clip.id),
    title: optional(text, clip.title),
    thumbnail: optional(webUrl, clip.thumbnail),
    bookId: optional(id, clip.bookId),
    bookName: optional(text, clip.bookName),
    chapterStart: optional(wholeNumber, clip.chapterStart),
    chapterEnd: optional(wholeNumber, clip.chapterEnd),
    verseStart: optional(wholeNumber, clip.verseStart),
    verseEnd: optional(wholeNumber, clip.verseEnd),
    filesetId: optional(id, clip.filesetId ?? optional(record, clip.fileset)?.id),
    jesusFilmId: optional(id, clip.jesusFilmId),
    currentJesusFilmId: optional(id, clip.currentJesusFilmId),
  }
}

/**
 * Also used for a plan's reminder, which an older version may have scheduled. Throws when invalid.
 */
export function readPlanParams(value: unknown): RouteParams['PLAN_DETAILS'] {
  const params = record(value)
  return {
    planId: id(params.planId),
    user: optional(author, params.user),
    planName: optional(text, params.planName),
    planUserName: optional(text, params.planUserName),
  }
}

function readTarget(type: unknown, params: Fields) {
  switch (type) {
    case ShareTypes.CHAPTER:
      return {
        routeName: Routes.CHAPTER_DETAIL,
        params: {
          bibleId: id(params.bibleId),
          bookId: id(params.bookId),
          chapter: wholeNumber(params.chapter),
          verse: optional(wholeNumber, params.verse),
          title: optional(text, params.title),
        },
      }
    case ShareTypes.PLAN:
      return { routeName: Routes.DISCOVER_PLAN_DETAILS, params: readPlanParams(params) }
    case ShareTypes.PLAYLIST:
      return {
        routeName: Routes.DISCOVER_PLAYLIST_DETAILS,
        params: {
          playlistId: id(params.playlistId),
          title: optional(text, params.title),
          user: optional(author, params.user),
        },
      }
    case ShareTypes.LANGUAGE:
      return {
        routeName: Routes.DISCOVER_LANGUAGE_DETAIL,
        params: {
          language: language(params.language),
          showHeader: optional(flag, params.showHeader) ?? true,
        },
      }
    case ShareTypes.VIDEO_DETAIL:
      return {
        routeName: Routes.DISCOVER_FILM_DETAIL,
        params: {
          filmType: filmType(params.filmType),
          bibleId: optional(id, params.bibleId),
          iso: optional(id, params.iso),
          hideChangeLanguageButton: optional(flag, params.hideChangeLanguageButton),
        },
      }
    case ShareTypes.VIDEO:
      return { routeName: Routes.VIDEO_SCREEN, params: { film: film(params.film) } }
    default:
      return refuse()
  }
}

export type LinkTarget = ReturnType<typeof readTarget>

/** The screen that a link opens; undefined when any part of the link is invalid. */
export function readLinkTarget(payload: Fields): LinkTarget | undefined {
  try {
    return readTarget(payload.type, record(JSON.parse(text(payload.params))))
  } catch {
    // An invalid link is ignored.
    return undefined
  }
}
