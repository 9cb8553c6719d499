import { action } from '@/core/actions'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { AssetIds } from '@/services/urls'
import { jsonCaches } from '@/store/shared/jsonCaches'

const ANY_NAME = { languageName: '', includeAltNames: true }

const writeLanguages = (_params: unknown, _result: unknown, { getState }: ThunkContext) =>
  jsonCaches.languages(getState)

export const getCountries = createThunk({
  async onStart(_: void, { api }) {
    const { data, meta } = await api.countries()
    return { countries: data, meta }
  },
  actions: [
    () => action('COUNTRIES_START'),
    (response) => action('COUNTRIES_SUCCESS', response),
    (error) => action('COUNTRIES_FAILED', { error }),
  ],
  onSuccess: (_, _countries, { getState }) => jsonCaches.countries(getState),
})

export const getLanguages = createThunk({
  async onStart(_: void, { api }) {
    const { data, meta } = await api.languages()
    return { languages: data, meta }
  },
  actions: [
    () => action('LANGUAGES_START'),
    (response) => action('LANGUAGES_SUCCESS', response),
    (error) => action('LANGUAGES_FAILED', { error }),
  ],
  onSuccess: writeLanguages,
})

export const getCountryLanguages = createThunk({
  async onStart({ countryCode }: { countryCode: string }, { api }) {
    const { data } = await api.languages({ ...ANY_NAME, country: countryCode })
    const withBibles = data.filter(({ filesets }) => filesets)
    // Of the languages spoken in South Korea, the society offers only Korean.
    return withBibles.filter(({ name }) => countryCode !== 'KR' || name.includes('Korean'))
  },
  actions: [
    ({ countryCode: id }) => action('COUNTRY_LANGUAGES_START', { id }),
    (languages, { countryCode: id }) => action('COUNTRY_LANGUAGES_SUCCESS', { id, languages }),
    (error, { countryCode: id }) => action('COUNTRY_LANGUAGES_FAILED', { id, error }),
  ],
  onSuccess: writeLanguages,
})

/** The languages that have Gospel Films, each with the list of its filmed Bibles. */
export const getVideoLanguages = createThunk({
  async onStart(_: void, { api }) {
    const filter = { countryCode: '', videoOnly: true, assetId: AssetIds.VIDEO, showBibles: true }
    return (await api.languages({ ...ANY_NAME, ...filter })).data
  },
  actions: [
    () => action('VIDEO_LANGUAGES_START'),
    (languages) => action('VIDEO_LANGUAGES_SUCCESS', { languages }),
    (error) => action('VIDEO_LANGUAGES_FAILED', { error }),
  ],
  onSuccess: writeLanguages,
})
