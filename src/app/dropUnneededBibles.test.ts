/*
 * Fills a store with Bibles and language lists, moves the clock on and checks what
 * `dropUnneededBibles` leaves.
 */
import { action } from '@/core/actions'
import { initialState as playlists } from '@/features/playlists/playlistsSlice'
import { createTestStore } from '@dev/testing/testStore'

import { dropUnneededBibles } from './dropUnneededBibles'

it('keeps the Bibles that are in use, and those that were loaded just now', () => {
  // This playlist item is what keeps ARBVDV.
  const item = { bibleId: 'ARBVDV' }
  const list = { ...playlists.USER, playlists: [{ items: [item] }] as never }
  const store = createTestStore({ preloadedState: { playlists: { ...playlists, USER: list } } })
  const toBible = (id: string) => ({ abbr: id, name: id, language: '', iso: '' })
  const open = (id: string) => store.dispatch(action('BIBLE_SUCCESS', { id, bible: toBible(id) }))
  const openLanguage = (code: string, bibleId: string) =>
    store.dispatch(action('LANGUAGE_BIBLES_SUCCESS', { id: code, bibles: [toBible(bibleId)] }))

  for (const id of ['ENGKJV', 'ARBVDV', 'SPAR60']) open(id)
  openLanguage('eng', 'ENGASV')
  openLanguage('spa', 'SPAR60')
  openLanguage('deu', 'DEULUT')
  // DEULUT is chosen and then replaced by ENGKJV, so it is a Bible used earlier that is stored
  // only in the `deu` list.
  store.dispatch(action('SET_BIBLE_LOCATION', { type: 'user', bibleId: 'DEULUT' }))
  store.dispatch(action('SET_BIBLE_LOCATION', { type: 'user', bibleId: 'ENGKJV' }))
  // After 13 hours the loads above are due again, while FRNTLS, opened next, is fresh.
  jest.useFakeTimers({ now: Date.now() + 13 * 60 * 60 * 1000 })
  open('FRNTLS')
  store.dispatch(dropUnneededBibles())

  const { bibles, languageBibles } = store.getState().bibles
  expect(Object.keys(bibles.byId)).toEqual(['ENGKJV', 'ARBVDV', 'FRNTLS'])
  // `eng` stays as the current language, although ENGASV is not needed; `spa` goes together with
  // SPAR60.
  expect(Object.keys(languageBibles)).toEqual(['eng', 'deu'])
})
