import { setUpLocalServices } from '@dev/testing/localServices'

import { createApi, type Api } from './api'

const services = setUpLocalServices()
const api = createApi(() => 'sample-token-ann')

const ANN = 1001
const place = { bibleId: 'ENGJXR', bookId: 'JHN', bookName: 'John', chapter: 3 }
const verses = { ...place, verseStart: 1, verseEnd: 2 }
const passage = {
  filesetId: 'ENGJXRN2SA',
  bookId: 'JHN',
  chapterStart: 3,
  chapterEnd: 3,
  verseStart: 16,
  verseEnd: 18,
}
const intoSpanish = { bibleId: 'SPAR60', showDetails: true }
const startDate = '2026-01-01'
const ben = { email: 'ben@example.org', password: 'sample-pass-2' }

// The local services reject a wrong path, key, token or body, so a success shows that the request
// is valid.
const calls: { [Name in keyof Api]?: [send: () => Promise<unknown>, response?: object] } = {
  languages: [() => api.languages({ country: 'KR' }), { meta: { pagination: { total: 2 } } }],
  countries: [() => api.countries(), { meta: { pagination: { total: 250 } } }],
  bibles: [() => api.bibles({ languageCode: 'arb' }), { data: [{ abbr: 'ARBVDV' }] }],
  bible: [
    () => api.bible('ENGKJV'),
    { data: { filesets: { hlxProd: expect.any(Array) as unknown } } },
  ],
  bibleBooks: [() => api.bibleBooks('ARBVDV'), { data: [{ bookId: 'JHN' }] }],
  copyright: [() => api.copyright('ENGKJV')],
  filesets: [
    () => api.filesets({ filesetId: 'ENGJXRP2DV', type: 'video_stream', assetId: 'hlx-vid' }),
  ],
  filesetDownloadable: [
    () => api.filesetDownloadable('ENGKJVN_ET'),
    { data: [{ id: 'ENGKJVN_ET' }] },
  ],
  bibleSearch: [
    () => api.bibleSearch('Jesus wept', { filesetId: 'ENGKJV', page: 1, limit: 25 }),
    { verses: { data: [{ bookId: 'JHN', chapter: 11 }] } },
  ],
  searchCheckMedia: [() => api.searchCheckMedia([passage]), [{ hasAudio: true }]],
  filmChapters: [() => api.filmChapters('eng', 529)],
  filmLanguages: [() => api.filmLanguages()],

  login: [() => api.login(ben), { apiToken: 'sample-token-ben' }],
  register: [
    () => api.register({ ...ben, email: 'dee@example.org', name: 'Dee Oh', firstName: 'Dee' }),
    { data: { firstName: 'Dee' } },
  ],
  passwordForgot: [() => api.passwordForgot(ben.email)],
  passwordReset: [
    () =>
      api.passwordReset({
        email: ben.email,
        oldPassword: ben.password,
        newPassword: 'another-pass',
        newPasswordConfirmation: 'another-pass',
      }),
  ],
  validateToken: [
    () => api.validateToken({ apiToken: 'sample-token-ben' }),
    { user: { id: 1002 } },
  ],
  userDelete: [() => api.userDelete({ password: 'sample-pass-1' })],
  accountsGet: [() => api.accountsGet(ANN), [{ providerId: 'google' }]],
  accountDelete: [() => api.accountDelete(ANN, 'google')],
  userTrack: [() => api.userTrack(ANN, { origin: 'Share Button', country: 'US', language: 'en' })],

  annotationsGet: [
    () => api.annotationsGet('notes', ANN, { page: 2 }),
    { meta: { pagination: { currentPage: 2 } } },
  ],
  highlightColors: [() => api.highlightColors()],

  bibleDefaults: [() => api.bibleDefaults('es-MX'), { 'es-MX': { text: 'SPAR60' } }],
  followJesusVerses: [() => api.followJesusVerses('ENGJXR')],
  verseSearch: [
    () => api.verseSearch({ bibleId: 'ENGJXR', book: '1 john', chapter: 1, verse: 9 }),
    { verses: { data: [{ bookId: '1JN', verseStart: 9 }] } },
  ],
  librarySearch: [() => api.librarySearch('alpha of'), { playlists: [{ id: 601 }] }],
  collectionsGet: [
    () => api.collectionsGet({ featured: true, languageCode: 'es', bibleId: '' }),
    { data: [{ id: 21 }] },
  ],
  collectionDetailGet: [() => api.collectionDetailGet(11), { name: 'Easter' }],
  personalWitnessing: [() => api.personalWitnessing({ languageCode: 'en' })],
  personalWitnessingWatched: [() => api.personalWitnessingWatched({ contentId: 1 })],

  playlistsGet: [() => api.playlistsGet({ page: 2, featured: true, iso: 'eng' }), { total: 23 }],
  playlistGet: [() => api.playlistGet(601), { name: 'alpha of love' }],
  playlistCreate: [() => api.playlistCreate({ name: 'New', items: [passage] }), { verses: 3 }],
  playlistUpdate: [
    () => api.playlistUpdate(601, { name: 'New', externalContent: null, items: '-1' }),
    { name: 'New', items: [] },
  ],
  playlistUpdateItems: [() => api.playlistUpdateItems(603, [passage]), [{ verseEnd: 18 }]],
  playlistDelete: [() => api.playlistDelete(603)],
  playlistFollow: [() => api.playlistFollow({ playlistId: 701, follow: false })],
  playlistSave: [() => api.playlistSave(601, { draft: false })],
  playlistTranslate: [() => api.playlistTranslate({ id: 601 }, intoSpanish), { draft: true }],
  playlistCompleteItem: [() => api.playlistCompleteItem(9011)],

  plansGet: [() => api.plansGet({ page: 1, featured: false, sortBy: 'name', sortDir: 'asc' })],
  planGet: [() => api.planGet(58), { totalDays: 2 }],
  planCreate: [
    () => api.planCreate({ name: 'New', suggestedStartDate: startDate, days: '7' }),
    { totalDays: 7 },
  ],
  planUpdate: [
    () => api.planUpdate({ id: 58, name: 'New', totalDays: 2 }, '582,581'),
    { name: 'New', days: [{ id: 582 }, { id: 581 }] },
  ],
  planDelete: [() => api.planDelete(58)],
  planStart: [() => api.planStart({ planId: 70, startDate }), { startDate }],
  planReset: [() => api.planReset({ planId: 99, startDate }), { plan: { percentageCompleted: 0 } }],
  planStop: [() => api.planStop(71)],
  planAddDays: [() => api.planAddDays({ planId: 58, numDays: 1 }), [{ id: expect.any(Number) }]],
  planCompleteDay: [() => api.planCompleteDay(581)],
  planTranslate: [() => api.planTranslate({ id: 58 }, intoSpanish), { draft: true }],
  planSave: [() => api.planSave(58, { draft: false })],
}

it.each(Object.entries(calls))(
  '%s is understood by its service',
  async (_, [send, response = {}]) => {
    expect(await send()).toMatchObject(response)
  },
)

it('creates, changes and deletes an annotation of each kind', async () => {
  const bookmark = { ...place, verse: 1, verseStart: 1 }
  const highlight = { ...verses, highlightedColor: '#FFC445' }
  const { id: bookmarkId } = (await api.bookmarkCreate(ANN, bookmark)).data
  const { id: highlightId } = (await api.highlightCreate(ANN, highlight)).data
  const { id: noteId } = (await api.noteCreate(ANN, { ...verses, notes: 'First' })).data

  await api.bookmarkUpdate(ANN, { ...bookmark, id: bookmarkId })
  await api.highlightUpdate(ANN, { ...highlight, id: highlightId })
  await api.noteUpdate(ANN, { id: noteId, notes: 'Second' })
  expect(await api.noteGet(ANN, noteId)).toMatchObject({ ...verses, notes: 'Second' })

  await api.bookmarkDelete(ANN, bookmarkId)
  await api.highlightDelete(ANN, highlightId)
  await api.noteDelete(ANN, noteId)
  await expect(api.noteGet(ANN, noteId)).rejects.toMatchObject({ code: 404 })
})

it("leaves the token and empty values out of a user record's body", async () => {
  const user = { id: ANN, email: 'ann@example.org', name: '', apiToken: 'sample-token-ann' }
  await api.userUpdate(ANN, { ...user, profile: { city: '', address1: '1 Main St' } })

  const [request] = await services.requests()
  expect(request?.body).toEqual({
    project_id: '1',
    email: 'ann@example.org',
    profile: { address_1: '1 Main St' },
  })
})

it("keeps a caller's asset store in the first place of the query", async () => {
  await api.languages({ videoOnly: true, assetId: 'hlx-vid', showBibles: true })

  const [request] = await services.requests()
  expect(Object.entries(request?.query ?? {})).toEqual([
    ['asset_id', 'hlx-vid'],
    ['video_only', 'true'],
    ['show_bibles', 'true'],
  ])
})
