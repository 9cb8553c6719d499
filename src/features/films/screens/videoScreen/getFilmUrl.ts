import type { FilmClip } from '@/core/records/film'

/** The clip's URL, without the platform's key. */
export const getFilmUrl = ({ fileName, path }: FilmClip) => fileName || path || ''
