import type { Link } from '../outside/links'

const filmLink = (filmType: string): Link => ({
  feature: 'VIDEO_DETAIL',
  metadata: { type: 'video_detail', params: JSON.stringify({ filmType }) },
})

/** Nothing in the app leads to the films, so these links always exist. */
export const sampleLinks = () =>
  new Map([
    ['gospel-films', filmLink('GOSPEL_FILMS')],
    ['jesus-film', filmLink('JESUS_FILM')],
  ])
