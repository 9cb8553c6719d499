import { Hono } from 'hono'

import { isVideo } from '../catalogue/filesets'
import countries from '../data/countries.json'
import languages from '../data/languages.json'
import { pageWithMeta } from '../http/paging'
import { sampleBibles } from '../samples/bibles'
import { mentions, sum } from '../values'

type Language = (typeof languages)[number]

const countryRecords = [
  ...countries.map(([name, iso_a2, iso_a3]) => ({ name, codes: { iso_a2, iso_a3 } })),
  { name: 'Sample Country', codes: { iso_a3: 'XSC' } },
]

const isCalled = (text: string, { name, autonym, translations }: Language) =>
  mentions(text, name, autonym, ...Object.values<string | undefined>(translations))

const biblesOf = (language: Language, videoOnly: boolean) =>
  sampleBibles.filter(
    ({ iso, filesets }) => iso === language.iso && (!videoOnly || filesets.some(isVideo)),
  )

function languageRecord(language: Language, { videoOnly = false, showBibles = false } = {}) {
  const { id, iso, name, autonym, jesus_film_id, translations } = language
  const bibles = biblesOf(language, videoOnly)
  return {
    id,
    iso,
    name,
    autonym,
    jesus_film_id,
    translations,
    bibles: showBibles ? bibles.map((bible) => ({ id: bible.id })) : bibles.length,
    filesets: sum(bibles.map((bible) => bible.filesets.length)),
  }
}

export const languageRoutes = () =>
  new Hono()
    .get('/languages', (c) => {
      const { country, language_name: name = '', video_only, show_bibles } = c.req.query()
      const options = { videoOnly: video_only === 'true', showBibles: show_bibles === 'true' }
      const found = languages
        .filter((language) => isCalled(name, language))
        .filter(({ countries }) => country === undefined || countries.some((id) => id === country))
        .filter((language) => !options.videoOnly || biblesOf(language, true).length > 0)
        .map((language) => languageRecord(language, options))
      return c.json(pageWithMeta(c, found))
    })
    .get('/languages/search/:text', (c) => {
      const found = languages
        .filter((language) => isCalled(c.req.param('text'), language))
        .map((language) => languageRecord(language))
      return c.json(pageWithMeta(c, found))
    })
    .get('/countries', (c) => c.json(pageWithMeta(c, countryRecords)))
