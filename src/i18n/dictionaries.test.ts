import { readdirSync } from 'node:fs'
import { join } from 'node:path'

import { dictionaries } from './dictionaries'

it('has an entry for every dictionary file', () => {
  const files = readdirSync(join(__dirname, 'locales'))
  const listed = ['en', ...Object.keys(dictionaries)].map((locale) => `${locale}.json`)
  expect(listed.sort()).toEqual(files.sort())
})
