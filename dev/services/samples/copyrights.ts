import type { Context } from 'hono'

import type { Bible } from '../catalogue/bibles'
import { isAudio, isVideo, type Fileset } from '../catalogue/filesets'
import { absoluteUrl, pictureUrl } from '../http/urls'

const society = { id: 7, slug: 'sample-society', name: 'Sample Society', logos: ['logo.svg'] }
const studio = { id: 8, slug: 'sample-studio', name: 'Sample Studio', logos: ['logo.png'] }
const players = { id: 9, slug: 'sample-players', name: 'Sample Players', logos: [] }
const films = { id: 10, slug: 'sample-films', name: 'Sample Films', logos: [] }
const press = { id: 11, slug: 'sample-press', name: 'Sample Press', logos: ['broken.svg'] }

function notice(bible: Bible, fileset: Fileset) {
  if (isVideo(fileset)) return { text: 'Generated sample film.', holders: [films] }
  if (fileset.type.includes('drama')) {
    return { text: 'Audio: Synthetic speech over sample music.', holders: [studio, players] }
  }
  const medium = isAudio(fileset) ? 'Audio' : 'Text'
  const source = bible.id === 'ENGJXR' ? 'The text of the World English Bible.' : 'Sample data.'
  const holders = bible.id === 'SPABDA' ? [society, press] : [society]
  return { text: `${medium}: Public domain.\n${source}`, holders }
}

export const copyrightsOf = (c: Context, bible: Bible) =>
  bible.filesets.map((fileset) => {
    const { text, holders } = notice(bible, fileset)
    const organizations = holders.map(({ id, slug, name, logos }) => ({
      id,
      slug,
      phone: `000-${id - 6}`,
      url_website: absoluteUrl(c, `/outside/site/${slug}`),
      logos: logos.map((file) => ({ url: pictureUrl(c, file) })),
      translations: [{ name }],
    }))
    const { id, type, size } = fileset
    return { id, type, size, copyright: { copyright_date: '2000', copyright: text, organizations } }
  })
