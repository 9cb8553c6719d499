import { action } from '@/core/actions'
import { createThunk } from '@/core/thunkUtils'
import { readJsonCache } from '@/store/shared/jsonCaches'

export const initJsonFiles = createThunk({
  onStart: async () => ({
    countries: await readJsonCache('countries'),
    languages: await readJsonCache('languages'),
    films: await readJsonCache('films'),
  }),
  actions: [
    () => action('INIT_JSON_START'),
    (caches) => action('INIT_JSON_SUCCESS', caches),
    (error) => action('INIT_JSON_FAILED', { error }),
  ],
})
