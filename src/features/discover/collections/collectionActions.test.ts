import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

import {
  getCollectionDetail,
  getFeaturedCollections,
  getOfflineFeaturedCollections,
} from './collectionActions'

const services = setUpLocalServices()

type Store = ReturnType<typeof createTestStore>

const getFeaturedIds = (store: Store) =>
  store.getState().collections.featuredCollections.items?.map(({ id }) => id)

const passage = (id: number | string, verse: number) => ({
  id,
  bible_id: 'ENGJXR',
  book_id: 'JHN',
  chapter_start: 3,
  verse_start: verse,
  verse_end: verse,
})

const playlist = (id: number | string, name: string, items: object[]) => ({
  playlist_id: id,
  name,
  details: { id, name, items },
})

async function receive(store: Store, playlists: object[] | undefined) {
  await services.addRule({ path: '*/collections/11/expanded', body: { id: 11, playlists } })
  await store.dispatch(getCollectionDetail(11))
}

it('drops a late response for the former language', async () => {
  const store = createTestStore()
  await services.addRule({ path: '/society/api/collections', delay_ms: 300 })
  const english = store.dispatch(getFeaturedCollections('ENGJXR'))
  while ((await services.requests('/collections')).length === 0);

  store.dispatch(updateAppSettingsAction({ displayLanguage6391: 'es' }))
  await store.dispatch(getFeaturedCollections('ENGJXR'))
  await english

  expect(getFeaturedIds(store)).toEqual([21])
  expect((await services.requests('/collections')).slice(0, 2)).toMatchObject([
    { query: { language_code: 'en', bible_id: 'ENGJXR' } },
    { query: { language_code: 'es', bible_id: '' } },
  ])
})

it('rebuilds the list of each Bible offline', async () => {
  const store = createTestStore()
  await store.dispatch(getFeaturedCollections('ENGJXR'))
  await services.addRule({ path: '/society/api/collections', body: { data: [{ id: 12 }] } })
  await store.dispatch(getFeaturedCollections('ENGKJV'))

  for (const [bibleId, ids] of Object.entries({ ENGJXR: [11, 12, 13], ENGKJV: [12], SPAR60: [] })) {
    store.dispatch(getOfflineFeaturedCollections(bibleId))
    expect(getFeaturedIds(store)).toEqual(ids)
  }
})

it('merges playlists and passages by id when the service reorders them', async () => {
  const store = createTestStore()
  await receive(store, [playlist(1, 'One', [passage(10, 1)]), { playlist_id: 2, name: 'Two' }])
  await receive(store, [
    playlist(3, 'Three', []),
    playlist(2, 'Two', [passage(20, 5)]),
    playlist('1', 'Renamed', [passage(11, 2), passage('10', 1)]),
  ])

  expect(store.getState().collections.playlists[11]?.items).toMatchObject([
    { name: 'One', details: { items: [{ verseStart: 1 }, { verseStart: 2 }] } },
    { name: 'Two', details: { items: [{ verseStart: 5 }] } },
    { name: 'Three', details: { items: [] } },
  ])
})

it('drops what the service has withdrawn, but nothing for a response without a list', async () => {
  const store = createTestStore()
  const first = [passage(10, 1), passage(11, 2)]
  await receive(store, [playlist(1, 'One', first), playlist(2, 'Two', [])])
  const oneLeft = [{ playlistId: 1, itemCount: 1, details: { items: [{ id: 11 }] } }]
  for (const later of [
    [{ ...playlist(1, 'One', [passage(11, 2)]), item_count: 1 }],
    [{ playlist_id: 1, name: 'One', item_count: 1 }],
    undefined,
  ]) {
    await receive(store, later)
    expect(store.getState().collections.playlists[11]?.items).toMatchObject(oneLeft)
  }
  await receive(store, [])
  expect(store.getState().collections.playlists[11]?.items).toEqual([])
})
