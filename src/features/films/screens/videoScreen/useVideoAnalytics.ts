import { useEffect, useEffectEvent } from 'react'

import { events, fireEvent } from '@/core/analytics'
import { FilmTypes } from '@/core/appTypes'
import type { FilmClip } from '@/core/records/film'

import { getFilmUrl } from './getFilmUrl'

function describeFilm(film: FilmClip) {
  const { chapterStart: chapter, bookId, filesetId, id, jesusFilmId, currentJesusFilmId } = film
  return getFilmUrl(film).includes('bible/filesets')
    ? { type: FilmTypes.GOSPEL_FILMS, chapter, bookId, filesetId }
    : { type: FilmTypes.JESUS_FILM, jesusFilmId: id ?? jesusFilmId ?? currentJesusFilmId }
}

/** Reports each stretch of playing. A change of clip sends nothing by itself. */
export function useVideoAnalytics(film: FilmClip, isPlaying: boolean) {
  const getAttributes = useEffectEvent(() => ({ ...describeFilm(film), origin: 'Discover' }))

  useEffect(() => {
    if (!isPlaying) return
    const startedAt = Date.now()
    fireEvent(events.VIDEO_START, getAttributes())
    return () => {
      const playtime = Math.floor((Date.now() - startedAt) / 1000)
      fireEvent(events.VIDEO_STOP, { ...getAttributes(), playtime })
    }
  }, [isPlaying])
}
