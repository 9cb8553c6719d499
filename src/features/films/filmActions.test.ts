import { action } from '@/core/actions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { getFilmChapters } from './filmActions'

const services = setUpLocalServices()
const english = { iso: 'eng', jesusFilmId: 529 }
const path = '/hlx/api/arclight/jesus-film/chapters'

it('makes a clip of each segment, also of one without a file or with an unknown book', async () => {
  const verses = { 2: { Psalms: { 23: [1] } }, 1: { MATT: { 2: [5, 9] } } }
  const meta = { 1: { title: 'Birth', file_name: 'https://example.org/1.mp4' } }
  await services.addRule({ path, status: 200, body: { verses, meta } })
  const store = createTestStore()
  await store.dispatch(getFilmChapters(english))

  expect(store.getState().films.filmChapters[529]).toMatchObject({
    path: '',
    chapters: [
      {
        title: 'Birth',
        path: 'https://example.org/1.mp4',
        books: [{ id: 'MAT', bookName: 'Matt', chapters: [{ chapter: '2', verses: '5-9' }] }],
      },
      { path: '', books: [{ id: 'Psalms', chapters: [{ verses: 1 }] }] },
    ],
  })
})

it.each([{ drop: true }, { body: { verses: null } }])(
  'stores clips that arrive after a cache reset, and keeps them after %j',
  async (failure) => {
    const store = createTestStore()
    const loading = store.dispatch(getFilmChapters(english))
    store.dispatch(action('RESET_CACHE'))
    await loading
    await services.addRule({ path, ...failure })
    await store.dispatch(getFilmChapters(english))

    const film = store.getState().films.filmChapters[529]
    expect(film?.chapters).toHaveLength(4)
    expect(film?.state).toMatchObject({ loading: false, error: expect.any(Object) as object })
  },
)
