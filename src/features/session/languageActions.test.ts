import type { AppThunk } from '@/core/thunkUtils'
import { delay } from '@/core/utils/delay'
import { setUserBible } from '@/features/bible/locationActions'
import { dictionaries } from '@/i18n/dictionaries'
import type { AppStore } from '@/store/shared/storeHooks'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { setLanguage } from './languageActions'

const services = setUpLocalServices()

async function whenBiblesAreKnown({ getState }: AppStore) {
  while (getState().films.defaultsState.loading) await delay(10)
}

it('keeps a chosen language, whose default Bible becomes My Bible', async () => {
  const store = createTestStore()
  await store.dispatch(setLanguage())
  await whenBiblesAreKnown(store)
  expect(store.getState()).toMatchObject({
    settings: { userSetLanguage: '', displayLanguageName: 'English' },
    bibles: { user: { bibleId: 'ENGJXR' } },
  })

  // The app restarts before the new language's Bibles are known.
  await services.addRule({ path: '*defaults/types', drop: true })
  await store.dispatch(setLanguage('es-MX', true))
  await whenBiblesAreKnown(store)
  await store.dispatch(setLanguage())
  await whenBiblesAreKnown(store)
  expect(store.getState()).toMatchObject({
    settings: {
      displayLanguage6391: 'es-MX',
      displayLanguageLocale: 'spa',
      displayLanguageName: 'Spanish',
    },
    bibles: { user: { bibleId: 'SPAR60' } },
  })
})

it('does not store a language whose texts arrive after those of a later choice', async () => {
  const { dispatch, getState } = createTestStore({ online: false })
  jest
    .spyOn(dictionaries as Required<typeof dictionaries>, 'de')
    .mockImplementation(() => delay(100).then(() => ({ default: {} })))
  await Promise.all([dispatch(setLanguage('de')), dispatch(setLanguage('it'))])
  expect(getState().settings).toMatchObject({ userSetLanguage: 'it', displayLanguage6391: 'it' })
})

it('changes only the interface while offline', async () => {
  const store = createTestStore({ online: false })
  await store.dispatch(setLanguage('fr', true))
  expect(store.getState().settings.displayLanguageLocale).toBe('fra')
  expect(await services.requests('defaults')).toEqual([])
})

it('leaves My Bible unset when the response lacks the language', async () => {
  await services.addRule({ path: '*defaults/types', status: 200, body: {} })
  const store = createTestStore()
  await store.dispatch(setLanguage('es', true))
  await whenBiblesAreKnown(store)
  expect(store.getState().bibles.user.bibleId).toBeNull()
})

it.each([
  ['language', setLanguage('en', true), 'ENGJXR'],
  ['Bible', setUserBible({ bibleId: 'ENGKJV' }), 'ENGKJV'],
])('lets no late default Bible overrule a later choice of %s', async (_, choice, bibleId) => {
  await services.addRule({ path: '*defaults/types', delay_ms: 400 })
  const store = createTestStore()
  await store.dispatch(setLanguage('es', true))
  await delay(100)
  await store.dispatch(choice as AppThunk<Promise<void>>)
  await delay(500)
  expect(store.getState().bibles.user.bibleId).toBe(bibleId)
})
