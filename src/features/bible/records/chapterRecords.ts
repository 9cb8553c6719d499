/*
 * Turns a raw chapter record into the shape that the store keeps. `initialChapterState` sets the
 * filesets and timestamps apart, has the verses built from them, and hands the audio and film
 * entries to the other builders here. Verses come first because their number is the fallback for
 * the end of the audio.
 */
import { FilmTypes } from '@/core/appTypes'
import type {
  AudioChapter,
  Chapter,
  ChapterAudioFile,
  ChapterFile,
  LegacyChapter,
} from '@/core/records/chapter'
import type { ChapterFilmClip, GospelFilmClip, WireChapterFilm } from '@/core/records/film'

import { formatJesusFilmChapters } from './formatJesusFilmChapters'
import { initialVersesState } from './verseRecords'

export const getChapterId = ({ id, chapter }: LegacyChapter) => Number(id ?? chapter)

/** A stream has to name the asset store that holds it; a file does not. */
export function buildPath(path: string, assetId?: string) {
  if (!assetId || path.includes('mp3')) return path
  // A path that already has a query gets `&`: "a.m3u8?x=1" with asset "b" becomes
  // "a.m3u8?x=1&asset_id=b".
  return `${path}${path.includes('?') ? '&' : '?'}asset_id=${encodeURIComponent(assetId)}`
}

/**
 * A `verseEnd` that is missing or 0 becomes `verseCount`, so such a file in a chapter of 51 verses
 * ends at 51.
 */
export function initialAudioState(file: ChapterAudioFile, verseCount = 0): AudioChapter {
  const { thumbnail, ...fields } = file
  return {
    ...fields,
    id: file.fileset.id,
    artwork: thumbnail ?? '',
    verseEnd: file.verseEnd || verseCount,
    path: buildPath(file.path, file.fileset.assetId),
  }
}

export function initialChapterFilmState({
  meta,
  verses = [],
  ...film
}: WireChapterFilm): ChapterFilmClip {
  // `fileName` is taken out here so that it is stored as `path` alone.
  const { fileName = '', ...segment } = meta ?? {}
  return {
    ...film,
    ...segment,
    id: film.componentId,
    type: FilmTypes.JESUS_FILM,
    path: fileName,
    verses: formatJesusFilmChapters(verses),
  }
}

function initialGospelFilmState(bibleId: string, clip: ChapterFile): GospelFilmClip {
  const { bookId, chapterStart, verseStart, verseEnd, duration } = clip
  return {
    ...clip,
    id: [bibleId, bookId, chapterStart, verseStart, verseEnd, duration].join('-'),
    type: FilmTypes.GOSPEL_FILMS,
  }
}

export function initialChapterState(source: LegacyChapter): Chapter {
  const { filesets, timestamps, ...fields } = source
  const verses = initialVersesState(filesets?.text?.verses, timestamps)
  const { audio: plain, drama } = filesets?.audio ?? {}
  const { gospelFilms = [], jesusFilms = [] } = filesets?.video ?? {}

  // An entry without a path is left out. When neither remains, `audio` becomes false instead of an
  // empty object.
  const audio: Chapter['audio'] = {}
  if (plain?.path) audio.audio = initialAudioState(plain, verses.length)
  if (drama?.path) audio.audio_drama = initialAudioState(drama, verses.length)

  return {
    ...fields,
    id: getChapterId(source),
    text: { ...filesets?.text, verses },
    audio: audio.audio || audio.audio_drama ? audio : false,
    video: {
      GOSPEL_FILMS: gospelFilms.map((clip) => initialGospelFilmState(source.bibleId, clip)),
      JESUS_FILM: jesusFilms.map(initialChapterFilmState),
    },
  }
}
