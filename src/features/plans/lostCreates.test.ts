/*
 * Tests what happens when something is created again after the first attempt was lost, failed or
 * is still under way. Each test runs real thunks in a test store against local services, where a
 * rule breaks off, delays or refuses a request. Most then repeat the very same thunk and count the
 * POST requests that arrived: too many would mean a duplicate, too few that the user was handed
 * something else than was asked for.
 */
import { registerDialog } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
import {
  addToPlaylist,
  createPlaylist,
  deletePlaylist,
  getPlaylists,
  updatePlaylist,
} from '@/features/playlists/playlistActions'
import { auth } from '@/features/session/authActions'
import { logout } from '@/features/session/logoutActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { addPlanDays, createPlan, deletePlan, getPlan, getPlans, updatePlan } from './planActions'
import { addToPlanDay } from './planDayActions'
import { getUserPlan } from './planSelectors'

const services = setUpLocalServices()
// Thunks that show a dialog reach these mocks, which are new for each test.
beforeEach(() => registerDialog({ show: jest.fn(), hide: jest.fn() }))

const place = { filesetId: 'ENGJXRN2DA', bookId: 'JHN', chapterStart: 3, chapterEnd: 3 }
/**
 * Null verses stand for the whole chapter, whereas the item below covers verses 16 and 17 of it.
 */
const chapter = { ...place, verseStart: null, verseEnd: null }
const item = { ...place, verseStart: 16, verseEnd: 17 }
const day = { planId: '58', planPlaylistId: '901' }

it.each([
  ['playlist', createPlaylist({ name: 'New', items: [chapter] })],
  ["playlist's passage", addToPlaylist({ playlistId: '601', item })],
  ['plan', createPlan({ name: 'New', suggestedStartDate: '2030-01-01', days: 2 })],
  ["plan's day", addPlanDays({ planId: '58' })],
  ["day's passage", addToPlanDay({ ...day, item })],
])(
  'a %s whose response was lost is not made a second time, nor one that is slow',
  async (_, create) => {
    const { dispatch } = createTestStore({ user: sampleUsers.ann })
    const posts = async () =>
      (await services.requests()).filter(({ method }) => method === 'POST').length
    // The day cases work on plan 58, so it is loaded before any POST is broken off.
    await dispatch(getPlan('58'))

    // The service receives this POST and carries it out, but the store never gets the answer.
    await services.addRule({ path: '*', method: 'POST', break_off: true })
    expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: false })
    expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
    // The retry succeeded without a POST of its own, so it must have found what the first one
    // made.
    expect(await posts()).toBe(1)

    expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
    // After a success the same call is a new wish, not a retry, and is sent again.
    expect(await posts()).toBe(2)

    // The user has left a slow one, and tries again.
    await Promise.all([dispatch<Promise<unknown>>(create), dispatch<Promise<unknown>>(create)])
    // Two calls at the same time share one request: 2 + 1 = 3.
    expect(await posts()).toBe(3)
  },
)

it.each([
  ['playlist', createPlaylist({ name: 'Morning' })],
  ['plan', createPlan({ name: 'Morning', suggestedStartDate: '2030-01-01', days: 1 })],
])("a %s is made while the last user's of the same name is being made", async (_, create) => {
  const { dispatch } = createTestStore({ user: sampleUsers.ben })
  // The delay keeps the first user's POST under way during the logout and the next login. The path
  // fits playlists as well as plans.
  await services.addRule({ path: '*/society/api/pl*', method: 'POST', delay_ms: 1500 })
  const first = dispatch<Promise<unknown>>(create)
  await dispatch(logout())
  await dispatch(auth({ email: 'ann@example.org', password: 'sample-pass-1' }))
  // The second user's call must not be answered with the pending one of the first, although both
  // ask for the same thing.
  expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
  // Awaited so that the slow request does not run on into the next test.
  await first
})

it.each([
  ['playlist', 1, createPlaylist({ name: 'New' })],
  ["playlist's passage", 1, addToPlaylist({ playlistId: '601', item })],
  ['plan', 1, createPlan({ name: 'New', suggestedStartDate: '2030-01-01', days: 2 })],
  ["day's passage", 1, addToPlanDay({ ...day, item })],
  // The editor shows it by then, so another press asks for another day.
  ["plan's day", 2, addPlanDays({ planId: '58' })],
])(
  'a %s whose response was lost, and that a reload has brought since, is sent %i times',
  async (_, count, create) => {
    const { dispatch } = createTestStore({ user: sampleUsers.ann })
    // Loads both lists and plan 58, so that whichever thing the case creates can turn up in the
    // store.
    const reload = () =>
      Promise.all([
        dispatch(getPlaylists({ type: 'USER', retrievalType: 'INITIAL_PAGE' })),
        dispatch(getPlans({ type: 'USER', retrievalType: 'INITIAL_PAGE' })),
        dispatch(getPlan('58')),
      ])
    await reload()
    await services.addRule({ path: '*', method: 'POST', break_off: true })
    await dispatch<Promise<unknown>>(create)
    // This reload brings what the lost POST made, before the user tries again.
    await reload()
    expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
    const requests = await services.requests()
    // A count of 1 means that the retry took the reloaded record for its result; 2 means that it
    // made another.
    expect(requests.filter(({ method }) => method === 'POST')).toHaveLength(count)
  },
)

// The removals name 100001, so these cases rely on the service giving that id to the first thing
// it makes.
it.each([
  ['playlist', createPlaylist({ name: 'New' }), deletePlaylist(['100001'])],
  [
    "playlist's passage",
    addToPlaylist({ playlistId: '601', item }),
    updatePlaylist({ playlistId: '601', deletedIds: ['100001'] }),
  ],
  [
    'plan',
    createPlan({ name: 'New', suggestedStartDate: '2030-01-01', days: 2 }),
    deletePlan(['100001']),
  ],
  [
    "plan's day",
    addPlanDays({ planId: '58' }),
    updatePlan({ planId: '58', days: ['581', '582'], deletedDays: ['100001'] }),
  ],
])(
  'a %s is made anew while the lost one, which a reload has brought, is being deleted',
  async (_, create, remove) => {
    const { dispatch } = createTestStore({ user: sampleUsers.ann })
    await dispatch(getPlan('58'))
    await services.addRule({ path: '*', method: 'POST', break_off: true })
    await dispatch<Promise<unknown>>(create)
    await dispatch(getPlaylists({ type: 'USER', retrievalType: 'INITIAL_PAGE' }))
    await dispatch(getPlans({ type: 'USER', retrievalType: 'INITIAL_PAGE' }))
    await dispatch(getPlan('58'))
    // The two rules hold up the removal, whether it is sent as a DELETE or as a PUT to the plan,
    // so that it is still under way during the next create.
    await services.addRule({ path: '*/100001', method: 'DELETE', delay_ms: 500 })
    await services.addRule({ path: '*/plans/58', method: 'PUT', delay_ms: 500 })
    // Not awaited yet, since the create has to start while this is pending.
    const removing = dispatch<Promise<unknown>>(remove)
    expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
    expect(await removing).toMatchObject({ ok: true })
    const requests = await services.requests()
    // The lost POST and a new one. With just one, the user would have been given the record that
    // is about to vanish.
    expect(requests.filter(({ method }) => method === 'POST')).toHaveLength(2)
  },
)

it('a playlist whose response was lost is found in a list without passages', async () => {
  const { dispatch } = createTestStore({ user: sampleUsers.ann })
  const create = createPlaylist({ name: 'New', items: [item] })
  await services.addRule({ path: '*/playlists', method: 'POST', break_off: true })
  await dispatch(create)
  const data = [{ id: 100001, name: 'New' }]
  // The listed playlist has an id and a name but no items, so the retry cannot compare passages
  // and must still accept it.
  await services.addRule({ path: '*/playlists', method: 'GET', body: { data } })
  expect(await dispatch(create)).toMatchObject({ result: { playlist: { id: 100001 } } })
})

/**
 * Each of these differs from its counterpart in one respect: the verses, the Bible's fileset or
 * the suggested start date. That must be enough to tell two creates apart.
 */
const verse = { ...place, verseStart: 16, verseEnd: 16 }
const otherBible = { ...chapter, filesetId: 'SPAR60N1DA' }
const year = (suggestedStartDate: string) =>
  createPlan({ name: 'New', suggestedStartDate, days: 2 })

it.each([
  [
    "playlist's chapter",
    'a verse of it',
    addToPlaylist({ playlistId: '601', item: chapter }),
    addToPlaylist({ playlistId: '601', item: verse }),
  ],
  [
    "day's chapter",
    'that of another Bible',
    addToPlanDay({ ...day, item: chapter }),
    addToPlanDay({ ...day, item: otherBible }),
  ],
  [
    'playlist',
    'another one of its name',
    createPlaylist({ name: 'New', items: [chapter] }),
    createPlaylist({ name: 'New', items: [otherBible] }),
  ],
  ['plan', 'another one of its name', year('2030-01-01'), year('2031-01-01')],
])('a %s that failed is made after %s was', async (_, _other, create, createOther) => {
  const { dispatch } = createTestStore({ user: sampleUsers.ann })
  const posts = async () =>
    (await services.requests()).filter(({ method }) => method === 'POST').length
  await dispatch(getPlan('58'))
  // Applies to the first POST alone, which is held for 500 ms and then refused. Nothing is made by
  // it, unlike with a broken-off answer.
  await services.addRule({ path: '*', method: 'POST', delay_ms: 500, status: 503 })
  const failing = dispatch<Promise<unknown>>(create)
  // Waits until that POST has arrived. Otherwise the other create could be the one to meet the
  // rule.
  while ((await posts()) === 0) await delay(5)
  expect(await dispatch<Promise<unknown>>(createOther)).toMatchObject({ ok: true })
  expect(await failing).toMatchObject({ ok: false })
  expect(await dispatch<Promise<unknown>>(create)).toMatchObject({ ok: true })
  // The refused one, the other one and the retry. A total of 2 would mean that the retry had taken
  // the other's record for its own.
  expect(await posts()).toBe(3)
})

it('a day that is added after a failure is not one whose deletion still waits', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const { dispatch } = store
  await dispatch(getPlan('59'))
  // The ids before anything is changed, to tell a new day from an old one at the end.
  const days = getUserPlan(store.getState(), '59')?.days.map(({ id }) => id) ?? []
  await services.addRule({ path: '*/day', status: 503 })
  await dispatch(addPlanDays({ planId: '59' }))
  setOnline(store, false)
  // Offline, the deletion of the first day has to wait. The service still has that day while the
  // stored plan does not, so it could pass for the day of the failed attempt.
  await dispatch(updatePlan({ planId: '59', days: days.slice(1), deletedDays: days.slice(0, 1) }))
  setOnline(store, true)

  const added = await dispatch(addPlanDays({ planId: '59' }))
  // Ids are turned into strings to match those from the store. A failed call gives an empty list,
  // which the length check below catches.
  const addedIds = added.ok ? added.result.map(({ id }) => String(id)) : []
  expect(addedIds).toHaveLength(1)
  expect(days).not.toContain(addedIds[0])
})
