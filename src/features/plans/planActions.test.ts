/*
 * Drives the plan actions, the audio player and the offline queue together, with local services
 * answering the requests and a fake engine in place of the audio. setUp builds a store, loads plan
 * 58 and usually starts it; a test then plays a day's playlist, reports what the engine heard, and
 * compares the store with the requests that arrived. Many tests delay or fail one response by a
 * rule, so that a second action overtakes it, and check that the late answer undoes nothing. The
 * player, the services and the clean-up list are shared by the tests, so they are put back or read
 * with that in mind. A second store for the same user plays the part of another device or of a
 * later launch.
 */
import { action } from '@/core/actions'
import { getMappedPlans } from '@/components/rows/planRows'
import { type DataRetrievalTypes, ListItemTypes } from '@/core/appTypes'
import { registerDialog } from '@/core/dialog'
import { initialLoadState, isLoadDue } from '@/core/loadState'
import { holdOpen } from '@/core/openRecords'
import type { Plan } from '@/core/records/plan'
import type { AppThunk } from '@/core/thunkUtils'
import { delay } from '@/core/utils/delay'
import { audioPlayer } from '@/features/player/audioPlayer'
import { connectPlayer } from '@/features/player/host/connectPlayer'
import { setPlayerMode } from '@/features/player/playerActions'
import { skipToTrack, startPlaylistItems } from '@/features/player/playlist/playlistAudioActions'
import { auth } from '@/features/session/authActions'
import { logout } from '@/features/session/logoutActions'
import { permissions } from '@/platform/permissions/permissions'
import { executeQueue } from '@/store/shared/queueActions'
import { playTo, reportFromEngine, speaker } from '@dev/testing/fakeEngine'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { completePlanDay } from './completion/completionActions'
import { watchPlanAudio } from './completion/watchPlanAudio'
import { addPlanDays, deletePlan, getPlan, getPlans, updatePlan } from './planActions'
import { addToPlanDay, getPlanDay, updatePlanDay } from './planDayActions'
import { countCompletedItems, isPlanCompleted } from './planProgress'
import { getUserPlan } from './planSelectors'
import { resetPlan, startPlan, stopPlan } from './planStartActions'
import {
  managePlanReminders,
  setPlanReminder,
  startPlanReminder,
} from './reminders/reminderActions'

// Jest hoists this call above the imports, so the player gets the fake engine from its first load.
// The factory returns the module that the tests import as well, which is why playTo and speaker
// act on the very engine the player uses.
jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const services = setUpLocalServices()
const show = jest.fn()
/**
 * Filled by setUp and by the tests that connect the player. Whatever a test pushes here runs once
 * after it, also when the test fails halfway.
 */
const cleanUps: (() => void)[] = []

beforeEach(() => {
  show.mockClear()
  registerDialog({ show, hide: jest.fn() })
  jest.spyOn(permissions, 'checkNotifications').mockResolvedValue('granted')
})
// splice(0) hands over the functions and empties the list in one step, so none runs again after
// the next test. They run before the player is reset, while the player still has the state the
// test left.
afterEach(() => {
  for (const cleanUp of cleanUps.splice(0)) cleanUp()
  audioPlayer.reset()
})

/**
 * Looks again every 5 ms and accepts a promise as a condition. It has no limit of its own: a
 * condition that is not met ends with Jest's timeout for the test.
 */
async function until(condition: () => unknown) {
  while (!(await condition())) await new Promise((resolve) => setTimeout(resolve, 5))
}

/** "Love in two days" has one item on its first day (playlist 901) and two on its second. */
async function setUp({ isStarted = true, user = sampleUsers.ann } = {}) {
  const store = createTestStore({ user })
  const { dispatch, getState } = store
  const onDay = jest.fn()
  // The watcher is in place before anything plays, since it turns what the player reports into
  // completions. The store goes offline at the end of the test, so that what it still has queued
  // does not reach the services during the next one.
  cleanUps.push(watchPlanAudio(store, onDay), () => setOnline(store, false))
  await dispatch(getPlan('58'))
  if (isStarted) await dispatch(startPlan({ planId: '58', startDate: '2030-01-30' }))
  return {
    store,
    dispatch,
    getState,
    onDay,
    // The cast hides that the plan may be missing. A test that expects a plan to be gone can still
    // compare the result with undefined, but reading a field of it would throw.
    plan: (id = '58') => getUserPlan(getState(), id) as Plan,
    list: (retrievalType: DataRetrievalTypes) =>
      dispatch(getPlans({ type: 'USER', retrievalType })),
    // A day is played by the id of its playlist, such as 901, and not by its own id, such as 581.
    play: (planPlaylistId: string, planId = '58') =>
      dispatch(
        startPlaylistItems({ playlistType: 'PLAN', planId, planPlaylistId, shouldPlay: true }),
      ),
  }
}

/**
 * Nothing here is awaited, and the tests read the plan right afterwards. Marking an item or day as
 * completed must therefore happen in the store at once, before any request is answered.
 */
function hearTrack() {
  playTo(1)
  reportFromEngine({ type: 'ended' })
}

/**
 * Takes the two path segments before the last one: a path that ends in item/9011/complete gives
 * "item/9011". The order is that of arrival, so tests that don't care about it sort the result.
 */
const completions = async () =>
  (await services.requests('/complete')).map(({ path }) => path.split('/').slice(-3, -1).join('/'))

describe('completion', () => {
  test('each item and day is reported once, and the last day completes the plan', async () => {
    const { play, plan, onDay, getState } = await setUp()
    await play('901')
    expect(speaker.track).toHaveProperty('plan', { id: '58', startDate: '2030-01-30' })
    hearTrack()
    // The percentage counts days and not items: one of two days is 50, though one of three items
    // has been heard. It stays at 50 after the first item of the second day, and the plan is
    // complete with the second.
    expect(plan().percentageCompleted).toBe(50)
    expect(getState().plans.reminders).toEqual({ 58: '2030-01-30T10:00:00' })

    await play('902')
    hearTrack()
    expect(plan().percentageCompleted).toBe(50)
    hearTrack()
    expect(onDay.mock.calls).toMatchObject([
      [{ number: 1, isPlanComplete: false }],
      [{ number: 2, isPlanComplete: true }],
    ])
    expect(getState().plans.reminders).toEqual({})
    // The store changes before the requests are sent, so their arrival has to be awaited. Three
    // items and two days make five, and the exact comparison below shows that none was sent twice.
    await until(async () => (await completions()).length >= 5)
    expect((await completions()).sort()).toEqual([
      'day/581',
      'day/582',
      'item/9011',
      'item/9021',
      'item/9022',
    ])
  })

  // The limit is inclusive: an item left with 2 s to go counts as heard, one with 2.1 s does not.
  // The last row leaves no rest at all, and still nothing is completed, because the plan has not
  // been started.
  test.each([
    [true, 2, true],
    [true, 2.1, false],
    [false, 0, false],
  ])('started: %s, skipped %s s before the end: %s', async (isStarted, rest, isCompleted) => {
    const { play, plan } = await setUp({ isStarted })
    await play('902')
    playTo(audioPlayer.getProgress().duration - rest)
    audioPlayer.skipBy(1)
    expect(plan().days[1]?.playlist.items[0]?.completed).toBe(isCompleted)
  })

  test("an item ends with its recording, whatever its record's duration says", async () => {
    const { play, plan } = await setUp()
    await play('901')
    reportFromEngine({ type: 'progress', position: 30, duration: 60 })
    // Confirms the premise of the test: the record claims less than 30 s, while the engine plays a
    // recording of 60 s. Measured by the record, the item would be over halfway through.
    expect(speaker.track?.duration).toBeLessThan(30)
    reportFromEngine({ type: 'ended' })
    expect(plan().days[0]?.completed).toBe(true)
  })

  test('a film clip is not played, and is completed with its day', async () => {
    const { dispatch, play, plan } = await setUp()
    const clip = { filesetId: 'ENGJXRP2DV', bookId: 'MRK', chapterStart: 1, chapterEnd: 1 }
    const item = { ...clip, verseStart: null, verseEnd: null }
    await dispatch(addToPlanDay({ planId: '58', planPlaylistId: '901', item }))
    await play('901')
    // The day now has two items but a single track to play. Hearing that one has to complete the
    // day, or a clip would keep it open for good.
    expect(audioPlayer.getQueue()).toHaveLength(1)
    hearTrack()
    expect(plan()).toMatchObject({ percentageCompleted: 50, days: [{ completed: true }, {}] })
  })

  test.each(['first', 'last'])(
    'a day whose %s passage has no recording is completed without it',
    async (place) => {
      const { store, play, plan, onDay } = await setUp()
      // setUp does not link the player to the store's player state. This test needs the link, as
      // it reads the current track from the store after the queue has changed.
      cleanUps.push(connectPlayer(store))
      await play('902')
      if (place === 'last') hearTrack()
      // Added after the queue of two has been built, so it meets the request that follows the
      // reported failure. A plain 404 means that the passage has no recording, and its track is
      // taken out of the queue.
      await services.addRule({ path: '*/item-hls', status: 404 })
      reportFromEngine({ type: 'failed' })
      await until(() => audioPlayer.getQueue().length === 1)
      expect(store.getState().player.currentTrack).toMatchObject({
        id: place === 'first' ? '9022' : '9021',
        index: 0,
      })
      // Without the first passage the second moves up to index 0 and goes on playing. Without the
      // last one there is nothing left to play, and the day is completed by the passage that was
      // heard before.
      expect(speaker.isPlaying).toBe(place === 'first')
      if (place === 'first') hearTrack()
      expect(plan().days[1]?.completed).toBe(true)
      expect(onDay).toHaveBeenCalledTimes(1)
    },
  )

  // None of these proves that the recording is missing: a dropped connection, a server that is
  // unavailable, and a 404 that carries a web page instead of an answer from the service. The
  // queue must keep both tracks.
  test.each([{ drop: true }, { status: 503 }, { status: 404, html: '<h1>Welcome</h1>' }])(
    'after %o a passage is not skipped',
    async (failure) => {
      const { store, play } = await setUp()
      cleanUps.push(connectPlayer(store))
      await play('902')
      await services.addRule({ path: '*/item-hls', ...failure })
      reportFromEngine({ type: 'failed' })
      await until(async () => (await services.requests('/item-hls')).length)
      // That nothing is removed can't be awaited, so the player gets some time in which a wrong
      // removal would show.
      await delay(50)
      expect(audioPlayer.getState()).toBe('failed')
      expect(audioPlayer.getQueue()).toHaveLength(2)
    },
  )

  test.each([{ drop: true }, { status: 503 }])('after %o it is queued', async (failure) => {
    const { dispatch, getState, play, plan } = await setUp()
    await services.addRule({ path: '*/complete', times: 0, ...failure })
    await play('901')
    hearTrack()
    // One action for the item and one for its day. Waiting for loading to end makes sure that the
    // attempt has failed and is not still under way.
    await until(() => getState().queue.actions.length === 2 && !getState().queue.state.loading)
    // The services don't know of the completion yet, so both answers describe the plan without it.
    // The queued progress must win over them.
    await dispatch(getPlan('58'))
    await dispatch(getPlans({ type: 'USER', retrievalType: 'INITIAL_PAGE' }))
    expect(plan()).toMatchObject({ percentageCompleted: 50, days: [{ completed: true }, {}] })
    expect(show).not.toHaveBeenCalled()

    await services.clearRules()
    await dispatch(executeQueue())
    expect(getState().queue.actions).toEqual([])
    // A second store loads the plan from the services, which shows that the completion arrived
    // there and is not just remembered by the first store.
    expect((await setUp({ isStarted: false })).plan().percentageCompleted).toBe(50)
  })

  test('one that is in flight when the app is killed is sent at the next launch', async () => {
    const { getState, play } = await setUp()
    await services.addRule({ path: '*/complete', drop: true, delay_ms: 1000 })
    await play('901')
    hearTrack()
    await until(async () => (await completions()).length > 0)

    // Builds the queue that a new launch would find: the same calls without their sending mark,
    // and an initial load state. If a mark from the dead launch were kept, the calls could be
    // taken for requests that are still under way.
    const actions = getState().queue.actions.map(({ sending, ...call }) => call)
    const queue = { ...getState().queue, actions, state: initialLoadState }
    const relaunched = createTestStore({ user: sampleUsers.ann, preloadedState: { queue } })
    await relaunched.dispatch(executeQueue())
    expect((await setUp({ isStarted: false })).plan().days[0]?.completed).toBe(true)
  })

  // Returns once the completion has reached the services but before its answer, which takes 500
  // ms. What the caller does next therefore happens while the request is in flight. A rule passed
  // in can also make that request fail.
  async function hearSlowly(rule = {}) {
    const app = await setUp()
    await services.addRule({ path: '*/complete', delay_ms: 500, ...rule })
    await app.play('901')
    hearTrack()
    await until(async () => (await completions()).length > 0)
    return app
  }

  test.each([
    ['slow', 'stopped', {}],
    ['slow', 'reset', {}],
    ['about to fail', 'stopped', { drop: true }],
  ])('one that is %s when the plan is %s is not there at the next start', async (_, end, rule) => {
    const { dispatch, plan } = await hearSlowly(rule)
    const start = { planId: '58', startDate: '2030-02-01' }
    if (end === 'reset') await dispatch(resetPlan(start))
    else {
      await dispatch(stopPlan('58'))
      await dispatch(startPlan(start))
    }
    // If a completion were still queued or tried again, it would be sent here, and the load that
    // follows would show it. Zero completed items thus holds for the services as well as for the
    // store.
    await dispatch(executeQueue())
    await dispatch(getPlan('58'))
    expect(plan().startDate).toContain('2030-02-01')
    expect(countCompletedItems(plan().days)).toBe(0)
  })

  test('a stop that waits for a slow one ends with the session', async () => {
    const { dispatch } = await hearSlowly()
    // Deliberately not awaited: the stop is waiting for the completion when the session ends. It
    // has to resolve with a failure and send nothing, since the request would otherwise go out
    // after the user has signed out.
    const stopping = dispatch(stopPlan('58'))
    await dispatch(logout())
    expect(await stopping).toMatchObject({ ok: false })
    expect(await services.requests('/stop')).toEqual([])
  })

  test('one that waits for the next sign-in outlives a load without a token', async () => {
    const { store, dispatch, play } = await setUp()
    await play('901')
    setOnline(store, false)
    hearTrack()
    // Ends the session without a logout, with the completion still in the queue. The load that
    // follows has no token, and whatever comes of it must not clear the queue. After the sign-in
    // the item is sent before its day.
    dispatch(action('VALIDATE_TOKEN_FAILED', { error: { message: 'Expired', code: 401 } }))
    setOnline(store, true)
    await dispatch(getPlan('58'))
    await dispatch(auth({ email: 'ann@example.org', password: 'sample-pass-1' }))
    await dispatch(executeQueue())
    expect(await completions()).toEqual(['item/9011', 'day/581'])
  })

  test('a rejected one is taken back, and the user is told', async () => {
    const { play, plan, getState } = await setUp()
    // A 422 is a final answer, unlike a lost connection or a 503. The item is therefore not queued
    // for another attempt but unmarked again, and the dialog tells the user.
    await services.addRule({ path: '*/complete', status: 422 })
    await play('902')
    hearTrack()
    await until(() => show.mock.calls.length)
    expect(plan().days[1]?.playlist.items[0]?.completed).toBe(false)
    expect(getState().queue.actions).toEqual([])
  })

  test('stopping the plan drops completions that are still queued', async () => {
    const { store, dispatch, getState, play, plan } = await setUp()
    await play('901')
    // Being offline while the track ends keeps the item and the day in the queue. If they outlived
    // the stop, they would be sent later and give progress to a plan that is no longer started.
    setOnline(store, false)
    hearTrack()
    setOnline(store, true)
    await dispatch(stopPlan('58'))
    expect(getState().queue.actions).toEqual([])
    expect(plan()).toMatchObject({ startDate: null, percentageCompleted: 0 })
    expect(getState().plans.reminders).toEqual({})
  })
})

test('each item keeps the position at which it was left, until the plan is stopped', async () => {
  const { dispatch, getState, play, plan } = await setUp()
  const hearTo = (position: number) =>
    reportFromEngine({ type: 'progress', position, duration: 60 })
  const open = async (trackId: string) => {
    await dispatch(skipToTrack({ trackId, shouldPlay: true }))
    return speaker.position
  }
  await play('902')
  hearTo(33.8)
  expect(await open('9022')).toBe(0)
  hearTo(5)
  // Positions are kept in whole seconds, rounded down: 33.8 comes back as 33.
  expect(await open('9021')).toBe(33)

  // Its recording has not loaded yet, and its record's duration is far too short.
  expect(await open('9022')).toBe(5)
  expect(plan().days[1]?.playlist.items[0]?.completed).toBe(false)
  await open('9021')

  // Another plan, and then a chapter take over.
  await dispatch(getPlan('57'))
  await play(getUserPlan(getState(), '57')?.days[0]?.playlistId ?? '', '57')
  dispatch(setPlayerMode({ mode: 'BIBLE' }))
  await play('902')
  expect(speaker).toMatchObject({ track: { id: '9021' }, position: 33, isPlaying: true })

  hearTo(40)
  audioPlayer.pause()
  // Only the plans are handed to the new store, with no player state and no user. The position of
  // 40 can therefore come from nowhere but the plan's own items, where the pause has stored it.
  const nextLaunch = createTestStore({ preloadedState: { plans: getState().plans } })
  await nextLaunch.dispatch(startPlaylistItems({ planId: '58', planPlaylistId: '902' }))
  expect(speaker.position).toBe(40)

  await dispatch(stopPlan('58'))
  await play('902')
  expect(speaker.position).toBe(0)

  // The plan is stopped by now, so this also shows that a plan without a start date keeps
  // positions, and that loading it again does not wipe them.
  hearTo(7)
  dispatch(setPlayerMode({ mode: 'BIBLE' }))
  await dispatch(getPlan('58'))
  await play('902')
  expect(speaker.position).toBe(7)
})

test('a first page keeps the plans in use, and a later page adds none twice', async () => {
  const { dispatch, getState, list, plan, play } = await setUp({ isStarted: false })
  const ids = () => getState().plans.USER.plans.map(({ id }) => id)
  const answer = (listed: number[], lastPage = 1) =>
    services.addRule({
      path: '*/plans',
      body: { last_page: lastPage, data: listed.map((id) => ({ id, name: 'A' })) },
    })
  // Four plans are in the list now. The page will name 58 alone: 57 stays because it is in the
  // player and 70 because it is held open, while 59 has neither reason and is dropped.
  for (const id of ['57', '59', '70']) await dispatch(getPlan(id))
  await play(getUserPlan(getState(), '57')?.days[0]?.playlistId ?? '', '57')
  const close = holdOpen('plan', '70')

  await answer([58])
  await list('INITIAL_PAGE')
  close()
  expect(ids().sort()).toEqual(['57', '58', '70'])
  // The page gave plan 58 just an id and a name. Its days, loaded earlier, must survive that
  // thinner record.
  expect(plan().days).toHaveLength(2)

  // The newest rule is used first.
  await answer([57, 100])
  // This answer serves the first page and announces two, and the one above serves the second. Plan
  // 57 is kept for the player and then listed on the second page, yet appears once. Plan 70 is no
  // longer held open, but the first page lists it.
  await answer([58, 70], 2)
  await list('REFRESH')
  expect(ids().sort()).toEqual(['100', '57', '58', '70'])
})

test.each([
  ['a deletion', () => deletePlan(['58']), []],
  ['a stop', () => stopPlan('58'), [{ startDate: null, percentageCompleted: 0 }]],
  ['signing out', (): AppThunk => (dispatch) => void dispatch(action('LOG_OUT')), []],
])('a page that is overtaken by %s does not undo it', async (_, change, plans) => {
  const { dispatch, getState, list } = await setUp()
  const data = [{ id: 58, start_date: '2030-01-30', percentage_completed: 50 }]
  await services.addRule({ path: '*/plans', body: { data }, delay_ms: 500 })
  // The page is requested first and answered 500 ms later, with plan 58 started and at 50 percent.
  // The change finishes in between, so the page is out of date when it arrives.
  const loading = list('INITIAL_PAGE')
  await dispatch(change() as AppThunk<unknown>)
  await loading
  expect(getState().plans.USER.plans).toMatchObject(plans)
})

test('a load that is overtaken by the start does not undo it', async () => {
  const { dispatch, plan } = await setUp({ isStarted: false })
  const body = { id: 58, start_date: null, days: [] }
  await services.addRule({ path: '*/plans/58', body, delay_ms: 500 })
  const loading = dispatch(getPlan('58'))
  await dispatch(startPlan({ planId: '58', startDate: '2030-01-30' }))
  await loading
  // The late answer is not thrown away as a whole: its empty list of days is taken over, while its
  // missing start date must not replace the newer one.
  expect(plan()).toMatchObject({ startDate: '2030-01-30', days: [] })
})

test.each([
  ['stop', () => stopPlan('58')],
  ['reset', () => resetPlan({ planId: '58', startDate: '2030-01-31' })],
])('a load that is overtaken by a %s does not bring the progress back', async (_, clear) => {
  const { dispatch, play, plan } = await setUp()
  await play('901')
  hearTrack()
  // Sends the completions first, so that nothing is queued when the plan is cleared. The late
  // response is then the one thing that could bring the progress back.
  await dispatch(executeQueue())
  const day = { id: 581, playlist_id: 901, completed: true }
  const days = [{ ...day, playlist: { id: 901, name: 'Day 1', items: [] } }]
  const body = { id: 58, start_date: '2030-01-30', percentage_completed: 50, days }
  await services.addRule({ path: '*/plans/58', body, delay_ms: 500 })
  const loading = dispatch(getPlan('58'))
  await dispatch(clear() as AppThunk<unknown>)
  await loading
  // The response lists a single completed day. That two days are left, the first of them not
  // completed, shows that its days were not taken over.
  expect(plan()).toMatchObject({ percentageCompleted: 0, days: [{ completed: false }, {}] })
})

test('a load that is overtaken by edits undoes none of them', async () => {
  const { dispatch, plan } = await setUp()
  const playlists = [
    { id: 901, name: 'Day 1', items: [{ id: 9011 }] },
    { id: 902, name: 'Day 2', items: [{ id: 9021 }, { id: 9022 }] },
  ]
  // A day's id is its playlist's id less 320 in the sample data: 901 gives 581, and 902 gives 582.
  const days = playlists.map((playlist) => ({
    ...{ id: playlist.id - 320, playlist_id: playlist.id },
    playlist,
  }))
  const body = { id: 58, name: 'Old', days }
  await services.addRule({ path: '*/plans/58', body, delay_ms: 500 })
  await services.addRule({ path: '*/playlists/902', body: playlists[1], delay_ms: 500 })
  const secondDay = { planId: '58', planPlaylistId: '902' }
  // Both loads start before the edits and are answered after 500 ms with the old content. One
  // covers the whole plan and the other a single day, so an edit must hold against either route.
  const loads = [dispatch(getPlan('58')), dispatch(getPlanDay(secondDay))]

  await dispatch(updatePlanDay({ ...secondDay, changes: { deletedIds: ['9021'] } }))
  await dispatch(updatePlan({ planId: '58', name: 'New', deletedDays: ['581'] }))
  await dispatch(addPlanDays({ planId: '58' }))
  await Promise.all(loads)
  expect(plan()).toMatchObject({
    name: 'New',
    days: [{ id: '582', playlist: { items: [{ id: '9022' }] } }, { playlist: { items: [] } }],
  })
})

test("a slow response to a day's new link brings back no passage that was deleted meanwhile", async () => {
  const { dispatch, plan } = await setUp()
  const day = { planId: '58', planPlaylistId: '902' }
  const body = { id: 902, name: 'Day 2', items: [{ id: 9021 }, { id: 9022 }] }
  // The deletion sends a PUT to the same path. Limiting the rule to one use keeps the slow,
  // outdated answer for the link, which still lists the deleted passage 9021.
  await services.addRule({ method: 'PUT', path: '*/playlists/902', body, delay_ms: 500, times: 1 })
  const linking = dispatch(updatePlanDay({ ...day, changes: { externalContent: 'https://a.org' } }))
  await dispatch(updatePlanDay({ ...day, changes: { deletedIds: ['9021'] } }))
  await linking
  expect(plan()?.days[1]?.playlist.items).toMatchObject([{ id: '9022' }])
})

test('an edit that fails is taken back, also if its plan and day were loaded meanwhile', async () => {
  const { dispatch, plan } = await setUp()
  const day = { planId: '58', planPlaylistId: '902' }
  // Gives one row for each day, its id followed by those of its items. It starts as 581 with 9011,
  // and 582 with 9021 and 9022.
  const getContent = () =>
    plan()?.days.map(({ id, playlist }) => [id, ...playlist.items.map((item) => item.id)])
  const content = getContent()
  await services.addRule({ path: '*/58', method: 'PUT', status: 500, delay_ms: 1000 })
  await services.addRule({ path: '*/902', method: 'PUT', status: 500, delay_ms: 1000 })
  const edits = [
    dispatch(updatePlanDay({ ...day, changes: { itemIds: [], deletedIds: ['9021'] } })),
    dispatch(updatePlan({ planId: '58', days: ['582'], deletedDays: ['581'] })),
  ]
  // Both loads return while the edits are still waiting to fail, and they bring the full content.
  // The edits must stay visible on top of it, and taking them back must still restore the whole
  // plan.
  await dispatch(getPlan('58'))
  await dispatch(getPlanDay(day))
  expect(getContent()).toEqual([['582']])
  await Promise.all(edits)
  expect(getContent()).toEqual(content)
})

test('a plan that comes without its days has failed to load, and is not empty', async () => {
  const { dispatch } = createTestStore({ user: sampleUsers.ann })
  // The total of two days contradicts the missing list. Taken as an empty plan, this answer would
  // wipe the days that the store may already have.
  await services.addRule({ path: '*/plans/58', body: { id: 58, total_days: 2, days: null } })
  expect(await dispatch(getPlan('58'))).toMatchObject({ ok: false })
})

test('a deleted plan takes its reminder and the player along, also offline', async () => {
  const { store, dispatch, getState, play, list, plan } = await setUp()
  await play('901')
  // Moves the reminder out of the active ones into remindersCopy. The deletion has to clear it
  // there too, or it would come back when reminders are switched on again.
  await dispatch(managePlanReminders({ receivePlanReminders: false }))
  setOnline(store, false)
  await dispatch(deletePlan(['58']))
  expect(getState().plans).toMatchObject({ currentPlanId: null })
  expect(getState().plans.remindersCopy).toEqual({})
  expect(speaker.track).toBeUndefined()

  setOnline(store, true)
  // The deletion was made offline, and the list is loaded before the queue is executed. The plan
  // must stay away even if the services still list it.
  await list('INITIAL_PAGE')
  expect(plan()).toBeUndefined()
  await dispatch(executeQueue())
  expect(await dispatch(getPlan('58'))).toMatchObject({ error: { code: 404 } })
})

test('another start date does not bring back a reminder that was switched off', async () => {
  const { dispatch, getState } = await setUp()
  await until(() => getState().plans.reminders[58])
  dispatch(setPlanReminder({ planId: '58', time: null }))
  await dispatch(startPlan({ planId: '58', startDate: '2030-03-10' }))
  // Lets work that the start has left pending run first. Otherwise the check could pass before a
  // wrong reminder had been set.
  await delay(0)
  expect(getState().plans.reminders).toEqual({})
})

test('a start that was queued keeps the day to which the reminder has moved on', async () => {
  const { store, dispatch, getState } = await setUp({ isStarted: false })
  setOnline(store, false)
  await dispatch(startPlan({ planId: '58', startDate: '2030-01-30' }))
  await until(() => getState().plans.reminders[58])
  // Moves the reminder on while the start of January 30 is still queued. Sending that start later
  // must not set the reminder back to its own date.
  dispatch(setPlanReminder({ planId: '58', time: '2030-01-31T10:00:00' }))
  setOnline(store, true)
  await dispatch(executeQueue())
  expect(await services.requests('/start')).toHaveLength(1)
  expect(getState().plans.reminders[58]).toBe('2030-01-31T10:00:00')
})

test('a plan with an empty day is complete without it, and then has no reminder', async () => {
  const { dispatch, getState, play } = await setUp()
  // Adds a third day without items, which can't be played. Two completed days out of three must be
  // enough for the plan to count as complete.
  await dispatch(addPlanDays({ planId: '58' }))
  await until(() => getState().plans.reminders[58])
  await play('901')
  hearTrack()
  await play('902')
  hearTrack()
  hearTrack()
  expect(getState().plans.reminders).toEqual({})
})

test('a started plan reminds, and a picked reminder brings back those that were set aside', async () => {
  const { dispatch, getState } = await setUp()
  const time = '2030-02-01T08:00:00'
  // Object.keys lists integer-like keys in ascending order, so 57 comes before 58 whichever
  // reminder was set first.
  const active = () => Object.keys(getState().plans.reminders)
  await until(() => getState().plans.reminders[58])
  await dispatch(managePlanReminders({ receivePlanReminders: false }))
  await dispatch(getPlan('57'))
  await dispatch(startPlan({ planId: '57', startDate: '2030-02-01' }))
  await until(() => getState().plans.reminders[57])
  expect(active()).toEqual(['57'])
  await dispatch(startPlanReminder({ planId: '58', time, isPicked: true }))
  expect(active()).toEqual(['57', '58'])

  await dispatch(managePlanReminders({ allowNotifications: false }))
  expect(active()).toEqual([])
  // The pick is for plan 57 alone, yet 58 returns as well: switching notifications off had set
  // both aside, and a picked reminder restores them together. The start of plan 57 above was no
  // pick and left 58 where it was.
  await dispatch(startPlanReminder({ planId: '57', time, isPicked: true }))
  expect(active()).toEqual(['57', '58'])
})

test('a reminder keeps its time through a new start date, and its plan through a relaunch', async () => {
  const { dispatch, getState } = await setUp()
  await until(() => getState().plans.reminders[58])
  // Half past two does not exist on the new date where the clocks go forward at two. A Date in
  // such a zone would turn it into 03:30, so the expected text shows that the hour is carried over
  // as written.
  dispatch(setPlanReminder({ planId: '58', time: '2030-01-30T02:30:00' }))
  // On that day the clocks of America go forward at two.
  await dispatch(startPlan({ planId: '58', startDate: '2030-03-10' }))
  await until(() => getState().plans.reminders[58]?.startsWith('2030-03'))

  // After a relaunch the plan has its name and start date but no days, which have to be loaded
  // again. The reminders come through unchanged.
  dispatch(action('RELAUNCH'))
  const { reminders, USER } = getState().plans
  expect(reminders).toEqual({ 58: '2030-03-10T02:30:00' })
  expect(USER.plans).toMatchObject([
    { name: 'Love in two days', startDate: '2030-03-10', days: [] },
  ])
})

test('a failed reordering restores the days, and a reload keeps their texts', async () => {
  const { dispatch, plan } = await setUp()
  await dispatch(getPlanDay({ planId: '58', planPlaylistId: '901' }))
  await services.addRule({ path: '*/plans/58', method: 'PUT', drop: true })
  const sending = dispatch(updatePlan({ planId: '58', days: ['582', '581'] }))
  // The new order shows before the request has been answered, and the failure then puts the old
  // one back.
  expect(plan().days.map(({ id }) => id)).toEqual(['582', '581'])
  await sending
  expect(plan().days.map(({ id }) => id)).toEqual(['581', '582'])

  await dispatch(getPlan('58'))
  expect(plan().days[0]?.playlist.items[0]?.verseText).toHaveLength(2)
})

test('a failed deletion of a day leaves no day loading for good', async () => {
  const { dispatch, plan } = await setUp()
  await services.addRule({ path: '*/plans/58', method: 'PUT', drop: true, delay_ms: 1000 })
  const loading = ['901', '902'].map((planPlaylistId) =>
    dispatch(getPlanDay({ planId: '58', planPlaylistId })),
  )
  // Day 582 leaves the plan while its own load is running, and the failure after a second brings
  // it back. By then that load has ended without a day to write to.
  const sending = dispatch(updatePlan({ planId: '58', days: ['581'], deletedDays: ['582'] }))
  await Promise.all(loading)
  expect(plan().state.updating).toBe(true)
  await sending
  expect(plan().days.map(({ state }) => state.loading)).toEqual([false, false])
  expect(plan().days[0]?.playlist.items[0]?.verseText).toHaveLength(2)
  // The restored day must not keep a loading mark that nothing would clear, nor pass for loaded.
  // Its load counts as due, so a screen can ask for it again, while day 581 has kept its texts.
  expect(isLoadDue(plan().days[1]?.state)).toBe(true)
})

test('the deletion of a day and of a passage wait for a connection', async () => {
  const { dispatch, plan, store } = await setUp()
  setOnline(store, false)
  const changes = { itemIds: [], deletedIds: ['9011'] }
  await dispatch(updatePlanDay({ planId: '58', planPlaylistId: '901', changes }))
  await dispatch(updatePlan({ planId: '58', days: ['581'], deletedDays: ['582'] }))
  setOnline(store, true)
  // Both deletions were made offline and go out here. The load that follows shows that the
  // services have applied them.
  await dispatch(executeQueue())
  await dispatch(getPlan('58'))
  expect(plan().days).toMatchObject([{ id: '581', playlist: { items: [] } }])
})

test('a day that is added while another one is deleted stays', async () => {
  const { dispatch, plan } = await setUp()
  await services.addRule({ method: 'PUT', path: '*/plans/58', delay_ms: 200 })
  const deletion = dispatch(updatePlan({ planId: '58', deletedDays: ['582'] }))
  // Falls inside the 200 ms that the deletion takes, so the new day is added while that request is
  // in flight. Two days less one plus one must leave two, also after a reload.
  await delay(100)
  await dispatch(addPlanDays({ planId: '58' }))
  await deletion
  await dispatch(getPlan('58'))
  expect(plan().days).toHaveLength(2)
})

test('a text-only passage does not keep its day open', async () => {
  const { dispatch, play, plan } = await setUp()
  const item = { bookId: 'JHN', chapterStart: 1, chapterEnd: 1, verseStart: 1, verseEnd: 1 }
  const day = { planId: '58', planPlaylistId: '901' }
  await dispatch(addToPlanDay({ ...day, item: { ...item, filesetId: 'ENGJXRN_ET' } }))
  // Makes sure that the passage was really added. The day then completes although one of its two
  // items was never played.
  expect(plan().days[0]?.playlist.items).toHaveLength(2)
  await play('901')
  hearTrack()
  expect(plan()).toMatchObject({ percentageCompleted: 50, days: [{ completed: true }, {}] })
})

describe('what another device does', () => {
  // Leaves plan 58 with its first day completed and the first passage of the second day paused
  // partway. The queue is empty before the other store acts, so the services already know of the
  // progress that the other device is to change.
  async function finishFirstDay() {
    const here = await setUp()
    const other = createTestStore({ user: sampleUsers.ann })
    await here.play('901')
    hearTrack()
    await until(() => here.getState().queue.actions.length === 0)
    expect(here.plan().percentageCompleted).toBe(50)
    await here.play('902')
    playTo(1)
    audioPlayer.pause()
    expect(here.plan().days[1]?.playlist.items[0]?.elapsedTime).toBeGreaterThan(0)
    return { ...here, other }
  }

  test('a reset clears the progress, also while the plan is in the player', async () => {
    const { dispatch, other, list, plan, onDay } = await finishFirstDay()
    await other.dispatch(resetPlan({ planId: '58', startDate: '2030-01-30' }))
    // The list brings the new percentage, and the load of the plan then clears the days and the
    // position. The player still holds the second day throughout.
    await list('INITIAL_PAGE')
    expect(plan().percentageCompleted).toBe(0)
    await dispatch(getPlan('58'))
    expect(plan()).toMatchObject({ percentageCompleted: 0, days: [{ completed: false }, {}] })
    expect(plan().days[1]?.playlist.items[0]).not.toHaveProperty('elapsedTime')

    audioPlayer.play()
    hearTrack()
    hearTrack()
    // The second day is finished here, but the reset has reopened the first. The plan is therefore
    // not complete, although both days were heard on this device.
    expect(onDay.mock.lastCall).toMatchObject([{ number: 2, isPlanComplete: false }])
  })

  test('a completed plan that was reset and begun again is in progress', async () => {
    const { other, list, plan, play } = await finishFirstDay()
    await play('902')
    hearTrack()
    hearTrack()
    expect(isPlanCompleted(plan())).toBe(true)
    // Waits until the services have all completions, since one that arrived after the reset would
    // add to the new progress.
    await until(async () => (await completions()).length >= 5)
    await other.dispatch(resetPlan({ planId: '58', startDate: '2030-01-30' }))
    await other.dispatch(completePlanDay({ planId: '58', planPlaylistId: '901', dayId: '581' }))
    await list('INITIAL_PAGE')
    expect(plan().percentageCompleted).toBe(50)
    // Only the list was loaded after the reset, and it gives 50 percent. That figure has to
    // outweigh the days that this device had completed itself.
    expect(isPlanCompleted(plan())).toBe(false)
  })

  test.each([
    ['stops', stopPlan('58'), 'PLAN'],
    ['finishes', completePlanDay({ planId: '58', planPlaylistId: '902', dayId: '582' }), 'CHECK'],
  ])('a plan that it %s is listed so, and reminds no more', async (_, change, type) => {
    const { getState, other, list, plan } = await finishFirstDay()
    expect(getState().plans.reminders).toHaveProperty('58')
    await other.dispatch(change)
    await list('INITIAL_PAGE')
    // The last column names a key of ListItemTypes, and the cast is there just for the type
    // checker. A stopped plan becomes an ordinary row and a finished one a checked row.
    expect(getMappedPlans([plan()])).toMatchObject([{ type: ListItemTypes[type as 'PLAN'] }])
    expect(getState().plans.reminders).toEqual({})
  })

  test("a featured plan that it stops leaves the user's list", async () => {
    const { dispatch, getState, list } = await setUp()
    await dispatch(getPlan('70'))
    await dispatch(startPlan({ planId: '70', startDate: '2030-01-30' }))
    await until(() => getState().plans.reminders[70])
    await createTestStore({ user: sampleUsers.ann }).dispatch(stopPlan('70'))
    await list('INITIAL_PAGE')
    // Plan 70 disappears once it is stopped elsewhere, whereas plan 58 stays listed in the test
    // above. Its reminder has to go with it.
    expect(getUserPlan(getState(), '70')).toBeUndefined()
    expect(getState().plans.reminders).not.toHaveProperty('70')
  })

  test('a start that was made offline is not taken for a stop by another device', async () => {
    const { store, dispatch, getState, play, plan, list } = await setUp({ isStarted: false })
    await play('901')
    setOnline(store, false)
    await dispatch(startPlan({ planId: '58', startDate: '2030-01-30' }))
    hearTrack()
    setOnline(store, true)
    // Neither answer needs to know of the start yet, as it may still be queued. A missing start
    // date must then not be read as a stop, which would drop the start and the completions with
    // it.
    await Promise.all([dispatch(getPlan('58')), list('INITIAL_PAGE')])
    expect(plan()).toMatchObject({ startDate: '2030-01-30', percentageCompleted: 50 })
    await dispatch(executeQueue())
    expect((await completions()).sort()).toEqual(['day/581', 'item/9011'])
    expect(getState().queue.actions).toEqual([])
  })

  const day = (id: number, playlistId: number, items?: { id: number }[]) => ({
    ...{ id, playlist_id: playlistId },
    playlist: { id: playlistId, items },
  })
  // Neither response says whether anything is completed, and day 582 of the first one has no items
  // at all. A missing field is no sign of a reset, so progress and positions must stay.
  test.each([
    ['without progress', [day(581, 901, [{ id: 9011 }]), day(582, 902)]],
    ['without a day that was deleted', [day(582, 902, [{ id: 9021 }, { id: 9022 }])]],
  ])('a response %s is not taken for a reset', async (_, days) => {
    const { dispatch, plan } = await finishFirstDay()
    const getProgress = () =>
      plan().days.map(({ completed, playlist }) => [
        completed,
        ...playlist.items.map((item) => [item.completed, item.elapsedTime]),
      ])
    const before = getProgress()
    await services.addRule({ path: '*/plans/58', body: { id: 58, days } })
    await dispatch(getPlan('58'))
    // Compares from the end: a response with one day is held against the last day alone, one with
    // two days against both.
    expect(getProgress()).toEqual(before.slice(-days.length))
  })

  test('what it adds outlives a new order here', async () => {
    const { dispatch, plan } = await setUp()
    const { dispatch: dispatchThere } = createTestStore({ user: sampleUsers.ann })
    const verse = { bookId: 'JHN', chapterStart: 1, chapterEnd: 1, verseStart: 1, verseEnd: 1 }
    const item = { ...verse, filesetId: 'ENGJXRN2SA' }
    await dispatchThere(addPlanDays({ planId: '58' }))
    await dispatchThere(addToPlanDay({ planId: '58', planPlaylistId: '902', item }))

    // Names the passages that this device knows and not the one just added elsewhere. That one
    // must be kept after them, and likewise the third day after the two in the new order.
    const changes = { itemIds: ['9022'], deletedIds: ['9021'] }
    await dispatch(updatePlanDay({ planId: '58', planPlaylistId: '902', changes }))
    await dispatch(updatePlan({ planId: '58', days: ['582', '581'] }))
    expect(plan()).toMatchObject({ totalDays: 3, days: [{ id: '582' }, { id: '581' }, {}] })
    expect(plan().days[0]?.playlist.items).toMatchObject([{ id: '9022' }, { chapterStart: 1 }])
  })

  test('a deletion does not interrupt who is listening', async () => {
    const { getState, other } = await finishFirstDay()
    await other.dispatch(deletePlan(['58']))
    audioPlayer.play()
    hearTrack()
    hearTrack()
    // The completions concern a plan that the services no longer have. They must leave the queue
    // without a dialog, unlike a completion that is rejected with a 422.
    await until(() => getState().queue.actions.length === 0)
    expect(show).not.toHaveBeenCalled()
  })

  test('a plan with an empty day that it finishes reminds no more', async () => {
    const { dispatch, getState, other } = await finishFirstDay()
    await other.dispatch(addPlanDays({ planId: '58' }))
    await other.dispatch(completePlanDay({ planId: '58', planPlaylistId: '902', dayId: '582' }))
    // The loaded plan has three days, of which the empty one can't be completed. The reminder has
    // to go all the same, so the empty day is left out of account for loaded progress too.
    await dispatch(getPlan('58'))
    expect(getState().plans.reminders).toEqual({})
  })
})
