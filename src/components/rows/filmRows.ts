import { ListItemTypes } from '@/core/appTypes'
import type { FilmBook, GospelFilmFile, JesusFilmClip } from '@/core/records/film'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { secondsToTime } from '@/core/utils/timeUtils'

function describeBook({ bookName, chapters }: FilmBook) {
  const passages = chapters.map(({ chapter, verses }) => `${chapter}: ${verses}`)
  return `${bookName} ${passages.join(', ')}`.trim()
}

export function getMappedJesusFilms(clips: readonly JesusFilmClip[]) {
  return clips
    .filter(({ path }) => path)
    .map((clip) => ({
      ...clip,
      type: ListItemTypes.VIDEO_THUMBNAIL,
      title: clip.title ?? '',
      description: clip.books.map(describeBook).join(', ') || (clip.shortDescription ?? ''),
    }))
}

export function getMappedGospelFilms<Clip extends GospelFilmFile>(clips: readonly Clip[]) {
  return clips
    .filter(({ empty }) => !empty)
    .map((clip) => ({ ...clip, bookName: clip.bookName.replace(/[[\]]/g, '') }))
    .map((clip) => ({
      ...clip,
      type: ListItemTypes.VIDEO_THUMBNAIL,
      title: getBibleLocationDescription(clip),
      description: clip.duration ? secondsToTime(clip.duration) : '',
      thumbnail: clip.thumbnail ?? undefined,
    }))
}
