import { JSON_FILES_PATH } from '@/core/constants'
import { registerDialog } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
import { files } from '@/platform/files/files'
import { jsonCaches } from '@/store/shared/jsonCaches'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { getCountries, getCountryLanguages, getLanguages } from './geographyActions'

const services = setUpLocalServices()

const language = (id: number, name: string) => ({ id, name, iso: 'xxx', bibles: 1, filesets: 1 })

it('keeps the countries by name, in a file too, and is silent about failed loads', async () => {
  const store = createTestStore()
  const show = jest.fn()
  registerDialog({ show, hide() {} })
  await services.addRule({ path: '/hlx/api/*', status: 503, times: 2 })
  await store.dispatch(getLanguages())
  await store.dispatch(getCountries())
  const data = ['Zambia', 'Åland', 'Chad'].map((name) => ({ name, codes: {} }))
  const meta = { pagination: { total: 250 } }
  await services.addRule({ path: '/hlx/api/countries', body: { data, meta } })
  await store.dispatch(getCountries())
  jsonCaches.countries.flush()
  const path = `${JSON_FILES_PATH}/countries.json`
  while (!(await files.exists(path))) await delay(10)

  const held = {
    countries: [{ id: 'Chad' }, { id: 'Zambia' }, { id: 'Åland' }],
    countriesCount: 250,
  }
  expect(JSON.parse(await files.readText(path))).toMatchObject(held)

  for (const failure of [{ status: 503 }, { body: {} }]) {
    await services.addRule({ path: '/hlx/api/countries', ...failure })
    expect(await store.dispatch(getCountries())).toMatchObject({ ok: false })
    expect(store.getState().countries).toMatchObject({ ...held, state: { loading: false } })
  }
  expect(show).not.toHaveBeenCalled()
})

it("lists a repeated language once, under the platform's total", async () => {
  const store = createTestStore()
  await store.dispatch(getLanguages())
  const { languages, languagesCount } = store.getState().languages
  expect([languages.length, languagesCount]).toEqual([63, 64])
})

it.each([
  ['KR', ['Korean']],
  ['kr', ['Korean', 'Jejueo']],
  ['', ['Korean', 'Jejueo']],
])('keeps the languages of the country "%s" that have Bibles', async (countryCode, names) => {
  const store = createTestStore()
  const withoutBibles = { ...language(3, 'Korean Sign'), filesets: 0, jesus_film_id: 7 }
  const data = [
    language(1, 'Korean'),
    language(2, 'Jejueo'),
    withoutBibles,
    language(1, 'Korean again'),
  ]
  await services.addRule({ path: '/hlx/api/languages', body: { data } })
  await store.dispatch(getCountryLanguages({ countryCode }))

  expect(store.getState().languages.countryLanguages[countryCode]).toMatchObject({
    languages: names.map((name) => ({ name })),
    languagesCount: names.length,
  })
  expect(await services.requests()).toMatchObject([{ query: { country: countryCode } }])
})
