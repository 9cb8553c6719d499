/*
 * Tests the player's effects from the store down to a fake audio engine. A test mounts
 * `MiniPlayerStateManager` with a real store and local services, changes the store or reports
 * engine events, and then checks `speaker`, which shows what the engine was told to play. The
 * store and the saved position are renewed before a test, while `audioPlayer` and the fake engine
 * are shared modules. Requests take real time, so their results are awaited with `soon`.
 */
import { act, render, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { DirectionTypes } from '@/core/appTypes'
import { registerDialog } from '@/core/dialog'
import { setDetailBible } from '@/features/bible/locationActions'
import { delay } from '@/core/utils/delay'
import { initialState as downloads } from '@/features/downloads/downloadsSlice'
import { storage } from '@/platform/storage/storage'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { setNetworkState } from '@/store/shared/networkActions'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppStore } from '@/store/shared/storeHooks'
import { playTo, reportFromEngine, speaker } from '@dev/testing/fakeEngine'
import { setUpLocalServices } from '@dev/testing/localServices'
import { sampleBibleDownload } from '@dev/testing/sampleBibleDownload'
import { createTestStore, setOnline } from '@dev/testing/testStore'

import { audioPlayer } from '../audioPlayer'
import { moveChapter } from '../chapter/bibleAudioActions'
import { getPlayingVerse, getVerseTiming, usePlayingVerse } from '../chapter/playingVerse'
import { useMiniPlayer } from '../controls/useMiniPlayer'
import { openVerse } from '../navigation/readerNavigation'
import { useIsMiniPlayerVisible } from '../miniPlayerHooks'
import { playerReset, playerSeekTo } from '../playerActions'
import { MiniPlayerStateManager } from './MiniPlayerStateManager'

// The factory loads the fake with `requireActual`, so the player and this test share one
// `speaker`.
jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const services = setUpLocalServices()
const john3 = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
let store: AppStore

beforeEach(async () => {
  // Verse n then begins at 3 × n seconds.
  await services.setShortAudio(true)
  // The saved position lives outside the store. One left by an earlier test would make John 3
  // start somewhere in the middle.
  await storage.removeItem('chapterDetailPosition')
  store = createTestStore()
  store.dispatch(setDetailBible(john3))
})
// Clears the cache's timers.
afterEach(() => act(async () => void store.dispatch(rtkHlxApi.util.resetApiState())))

/**
 * Real requests to the local services, some of them delayed by a rule, may outlast the default
 * timeout.
 */
const soon = (check: () => void) => waitFor(check, { timeout: 10_000 })
const dispatch = (sent: { type: string }) => act(async () => void store.dispatch(sent))

/**
 * Returns once the verse timing is known, so a test may rely on verses right away. The children
 * are for components that watch a hook.
 */
async function mount(children?: ReactNode) {
  const view = render(
    <Provider store={store}>
      <MiniPlayerStateManager />
      {children}
    </Provider>,
  )
  await soon(() => expect(getVerseTiming()).toBeDefined())
  return view
}

/** Playing prefetches the next chapter, which updates the store a moment later. */
async function listenTo(position: number) {
  // Playing and moving are separate steps, so that the effects of the start have run before the
  // position changes.
  await act(async () => audioPlayer.play())
  await act(async () => playTo(position))
}

test('the preferred recording is waited for; the other takes over at the same verse', async () => {
  // The delay gives the other recording time to arrive first. The player must still wait for the
  // preferred one.
  await services.addRule({ path: '*/filesets/ENGJXRN2SA/*', delay_ms: 300 })
  await mount()
  expect(speaker.track).toMatchObject({ title: 'John 3', filesetId: 'ENGJXRN2SA', type: 'hls' })
  expect(speaker.isPlaying).toBe(false)

  await listenTo(50)
  await dispatch(updateAppSettingsAction({ dramaticReading: false, audioSpeed: 1.5 }))
  // Second 50 is in verse 16, which begins at 3 × 16 = 48. The other recording is entered at that
  // verse, plus the 0.1 seconds that `INTO_THE_VERSE` adds.
  await soon(() => expect(speaker.position).toBe(48.1))
  expect(speaker).toMatchObject({ track: { filesetId: 'ENGJXRN1SA' }, isPlaying: true, rate: 1.5 })
})

/** For a guest who has downloaded John 3. Its file, with a recording without music, is returned. */
function startWithDownload(filesetId: string) {
  // Downloads are stored by user, and the initial user ID is the one that a guest has.
  const bibles = { [downloads.currentUserId]: { ENGJXR: sampleBibleDownload } }
  store = createTestStore({ preloadedState: { downloads: { ...downloads, bibles } } })
  const recording = { bookId: 'JHN', bookName: 'John', chapterStart: 3, path: 'audio.mp3' }
  const file = {
    ...john3,
    id: 3,
    chapterId: 3,
    audioChapter: { audio: { ...recording, fileset: { id: filesetId } } },
    audioFiles: { audio: 'john3.mp3' },
    timestamps: [{ verseStart: 16, timestamp: 20 }],
  }
  // Returned as well as dispatched, so that a test can remove the download and let it arrive again
  // later.
  const fileRead = action('PROCESS_JSON_CHAPTER_SUCCESS', { ...john3, file })
  store.dispatch(fileRead)
  store.dispatch(setDetailBible(john3))
  return fileRead
}

// The file is stored under a different fileset ID from the stream's "ENGJXRN2SA", yet it has to
// count as the same recording.
test('a download with music plays in place of its stream, whatever it was stored as', async () => {
  startWithDownload('ENGJXRN2DA')
  await mount()
  expect(speaker.track?.url).toBe('file://john3.mp3')
})

test('a download that arrives goes on at the same second', async () => {
  const fileRead = startWithDownload('ENGJXRN2DA')
  // Removes the file before mounting, so that listening begins with the stream. Sending `fileRead`
  // again then plays the part of a finished download.
  store.dispatch(action('DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS', john3))
  await mount()
  await listenTo(50)
  expect(speaker.track).toMatchObject({ filesetId: 'ENGJXRN2SA' })
  await dispatch(fileRead)
  expect(speaker).toMatchObject({
    track: { url: 'file://john3.mp3' },
    position: 50,
    isPlaying: true,
  })
})

// Both rows start with a source that fits the connection, and neither may be swapped for the other
// one while it plays.
test.each([
  ['stream', true],
  ['download of the other recording', false],
])('a %s plays on through changes of the connection', async (_, isOnline) => {
  startWithDownload('ENGJXRN1DA')
  setOnline(store, isOnline)
  await mount()
  await listenTo(50)
  const url = speaker.track?.url
  // The connection changes three times and ends up opposite to how it began, where the other
  // source would be the natural choice.
  for (const online of [!isOnline, isOnline, !isOnline])
    await act(async () => setOnline(store, online))
  await act(async () => playTo(61))
  expect(speaker).toMatchObject({ track: { url }, position: 61 })
  // This shows which timing is in use. In the stream, verse 20 begins at second 60. The download
  // has a single timestamp, for verse 16 at second 20, so 61 still belongs to that verse.
  expect(getPlayingVerse()).toBe(isOnline ? 20 : 16)
})

test('a stream that fails gives way to a download of the other recording', async () => {
  startWithDownload('ENGJXRN1DA')
  await mount()
  await listenTo(50)
  expect(speaker.track).toMatchObject({ filesetId: 'ENGJXRN2SA' })

  await act(async () => reportFromEngine({ type: 'failed' }))
  await soon(() => expect(speaker.track?.url).toBe('file://john3.mp3'))
  // The stream was at second 50, in verse 16. The download has that verse at second 20, so it goes
  // on at 20.1 and not at 50.
  expect(speaker).toMatchObject({ position: 20.1, isPlaying: true })
})

test('a stream goes on from a new URL whenever its URL has expired', async () => {
  await mount()
  await listenTo(50)
  // Two rounds show that the recovery works again after it has been used once.
  for (const path of ['https://example.org/noon.m3u8', 'https://example.org/night.m3u8']) {
    const data = [{ book_id: 'JHN', book_name: 'John', chapter_start: 3, duration: 111, path }]
    await services.addRule({ path: '*/filesets/ENGJXRN2SA/*', body: { data }, times: 0 })
    await act(async () => reportFromEngine({ type: 'failed' }))
    await soon(() => expect(speaker.track?.url).toContain(path))
    // The recording is the same, so the exact second is kept. Going on by verse would give 48.1.
    expect(speaker).toMatchObject({ position: 50, isPlaying: true })
    // Reports progress from the new URL before the next failure, so that the second round starts
    // from a stream that was playing.
    await act(async () => playTo(50))
  }
})

test("a chapter's end advances one chapter, which was prefetched", async () => {
  await mount()
  // Playing is repeated inside the wait until the prefetched chapter has reached the engine's
  // queue.
  await soon(() => {
    audioPlayer.play()
    playTo(110)
    expect(speaker.upcoming[0]?.id).toBe('ENGJXR-JHN-4')
  })

  await act(async () => reportFromEngine({ type: 'ended' }))
  expect(speaker).toMatchObject({ track: { id: 'ENGJXR-JHN-4' }, position: 0, isPlaying: true })
  // Second 0 comes before verse 1, which begins at second 3, so no verse is playing yet. The
  // reader's own place is set to verse 1 all the same.
  expect(getPlayingVerse()).toBe(0)
  await soon(() => expect(store.getState().player.currentTrack.title).toBe('John 4'))
  expect(store.getState().bibles.detail).toMatchObject({ chapter: 4, verse: 1 })
})

test('a prefetch fails silently, and the next chapter still follows', async () => {
  const show = jest.fn()
  const unregister = registerDialog({ show, hide: jest.fn() })
  await services.addRule({ path: '*/filesets/*/JHN/4', status: 503, times: 0 })
  await mount()
  await listenTo(1)
  await soon(() => {
    const queries = Object.values(store.getState().rtkHlxApi.queries)
    // Waits until the prefetch has really failed. Otherwise the check for a dialog would pass
    // simply because it came too early.
    expect(queries.filter((query) => query?.error)).toHaveLength(2)
  })
  expect(show).not.toHaveBeenCalled()
  unregister()
  await act(() => services.clearRules())

  // The end is reported twice in a row, which must still lead to John 4 and not skip to John 5.
  await act(async () => {
    reportFromEngine({ type: 'ended' })
    reportFromEngine({ type: 'ended' })
  })
  await soon(() => expect(speaker.track?.id).toBe('ENGJXR-JHN-4'))
  expect(speaker.isPlaying).toBe(true)
})

test.each([
  ['playing', true],
  ['paused', false],
])(
  'a chapter whose audio fails stays in the %s mini player, and play requests it again',
  async (_, isPlaying) => {
    await services.addRule({ path: '*/filesets/*/JHN/4', status: 503, times: 0 })
    // Holds what the hook returned last, so that the test can act on it as a button would.
    let controls: ReturnType<typeof useMiniPlayer> | undefined
    function Controls() {
      controls = useMiniPlayer()
      return null
    }
    await mount(<Controls />)
    if (isPlaying) await listenTo(1)
    await dispatch(setDetailBible({ chapter: 4 }))
    await soon(() => expect(store.getState().player.currentTrack.title).toBe('John 4'))
    // After the failure the controls must settle: a spinner that stayed would hide that the user
    // can try again.
    expect(controls).toMatchObject({ isPlaying: false, isLoading: false })

    await act(() => services.clearRules())
    // Presses play as `PlayButton` does: the retry comes first if there is one. The sound must
    // start even in the row where the player was paused.
    await act(async () => (controls?.onRetry ?? audioPlayer.play)())
    await soon(() => expect(speaker).toMatchObject({ track: { title: 'John 4' }, isPlaying: true }))
  },
)

test('a connection that is lost while the next chapter is looked up does not end the listening', async () => {
  // The delay keeps the request for John 4 open, so that the connection is lost in the middle of
  // it.
  await services.addRule({ path: '*/filesets/*/JHN/4', delay_ms: 300, times: 0 })
  await mount()
  await listenTo(1)
  await act(async () => reportFromEngine({ type: 'ended' }))
  await act(async () => setOnline(store, false))
  // The player has already moved on to John 4 although its audio is unknown. That is what lets it
  // continue when the connection returns.
  expect(store.getState().player.currentTrack.title).toBe('John 4')
  await act(async () => setOnline(store, true))
  await soon(() => expect(speaker).toMatchObject({ track: { title: 'John 4' }, isPlaying: true }))
})

test("the chapter's recordings are requested only while the player is for it", async () => {
  function Controls() {
    useMiniPlayer()
    return null
  }
  // Set before mounting, because even the first render in Bible mode could send a request.
  store.dispatch(action('PLAYER_SET_MODE', { mode: 'PLAN' }))
  render(
    <Provider store={store}>
      <MiniPlayerStateManager />
      <Controls />
    </Provider>,
  )
  // An absence cannot be awaited, so a request that should not happen gets a moment to show up.
  await act(() => delay(100))
  expect(await services.requests()).toEqual([])

  await dispatch(action('PLAYER_SET_MODE', { mode: 'BIBLE' }))
  await soon(() => expect(getVerseTiming()).toBeDefined())
  expect(await services.requests('/filesets/')).not.toEqual([])
})

test('offline, "Next" stays on the playing chapter and says why', async () => {
  const show = jest.fn()
  const unregister = registerDialog({ show, hide: jest.fn() })
  await mount()
  await listenTo(10)
  await act(async () => setOnline(store, false))
  await act(async () => store.dispatch(moveChapter(DirectionTypes.NEXT)))
  // The move is refused as a whole: the track stays and the sound is not interrupted.
  expect(speaker).toMatchObject({ track: { id: 'ENGJXR-JHN-3' }, isPlaying: true })
  expect(show).toHaveBeenCalledWith(expect.objectContaining({ title: 'No Network Connection' }))
  unregister()
})

// Second 0 is a case of its own, because code that tests a position for truth would take it for a
// missing one.
test.each([0, 183])(
  'a restart resumes where a paused player was dragged to: %i',
  async (second) => {
    // The short audio is turned off, since this test plays up to second 186.
    await services.setShortAudio(false)
    const firstRun = await mount()
    await listenTo(186)
    await act(async () => audioPlayer.pause())
    // Nothing plays after this, so the seek alone has to cause the new position to be saved.
    await act(async () => store.dispatch(playerSeekTo(second)))
    // Unmounting and mounting again stands for the restart. The store is kept, so this covers the
    // player's own restoring and not that of the store.
    firstRun.unmount()
    await mount()
    expect(speaker.position).toBe(second)
  },
)

test('without a connection, a phone does not go on to what followed another chapter', async () => {
  // John 3 has to be downloaded, so that it can be opened later without a connection.
  startWithDownload('ENGJXRN2DA')
  store.dispatch(setDetailBible({ chapter: 5 }))
  await mount()
  await listenTo(10)
  // Waits until the chapter after John 5 is queued. Without that, the empty queue at the end would
  // prove nothing.
  await soon(() => expect(speaker.upcoming).not.toEqual([]))
  await act(async () => setOnline(store, false))
  await dispatch(setDetailBible(john3))
  await act(async () => playTo(1))
  // The queue belonged to John 5. If it were kept, John 3 would be followed by the wrong chapter.
  expect(speaker).toMatchObject({ track: { id: 'ENGJXR-JHN-3' }, upcoming: [] })
})

test.each([
  ['there the sound stops', 503, { track: { id: 'ENGJXR-JHN-3' }, isPlaying: false }],
  ['the next one follows if it is known', 200, { track: { id: 'ENGJXR-JHN-4' }, isPlaying: true }],
])('without a connection a chapter plays to its end; %s', async (_, status, expected) => {
  if (status !== 200) await services.addRule({ path: '*/filesets/*/JHN/4', status, times: 0 })
  await mount()
  await listenTo(10)
  // With status 200 the next chapter must be queued before the connection goes, as it cannot be
  // looked up afterwards.
  if (status === 200) await soon(() => expect(speaker.upcoming).not.toEqual([]))
  await act(async () => setOnline(store, false))
  act(() => playTo(13))
  // Second 13 is in verse 4, which lasts from second 12 to 15, so sound and verse both go on
  // offline.
  expect([speaker.isPlaying, getPlayingVerse()]).toEqual([true, 4])

  await act(async () => reportFromEngine({ type: 'ended' }))
  expect(speaker).toMatchObject(expected)
})

const withoutAudio = setDetailBible({ bibleId: 'SPAR60', bookId: 'GEN', chapter: 1 })

// The row without a connection matters because a missing recording must end the sound there too,
// and not be taken for one that is still to come.
test.each([
  ['a chapter without audio', withoutAudio, true],
  ['a chapter without audio or a connection', withoutAudio, false],
  ['signing out', action('LOG_OUT'), true],
])('%s ends the sound and leaves no track', async (_, change, isOnline) => {
  await mount()
  await listenTo(10)
  await act(async () => setOnline(store, isOnline))
  await dispatch(change)
  await soon(() => expect(store.getState().player.currentTrack).toEqual({}))
  // Checks the engine and the player separately, since clearing the track in the store does not by
  // itself show that the sound has stopped.
  expect([speaker.track, audioPlayer.isPlaying()]).toEqual([undefined, false])
})

test.each([
  ['clearing the cache', () => store.dispatch(action('RESET_CACHE'))],
  ['taking a playlist or plan out of the player', () => store.dispatch(playerReset())],
])('after %s the mini player shows the chapter, paused', async (_, change) => {
  let isBarVisible = false
  // Does nothing but record what the hook says about the bar's visibility.
  function Bar() {
    isBarVisible = useIsMiniPlayerVisible()
    return null
  }
  store.dispatch(updateAppSettingsAction({ showTutorial: false }))
  await mount(<Bar />)
  await listenTo(10)
  await act(async () => void change())
  await soon(() => expect(speaker).toMatchObject({ track: { title: 'John 3' }, isPlaying: false }))
  // The chapter comes back as a loaded track, so the state is "paused" and not "none", for which
  // the play button would be disabled.
  expect([isBarVisible, audioPlayer.getState()]).toEqual([true, 'paused'])
})

test('only a new verse re-renders, and the position never reaches the store', async () => {
  const rendered: number[] = []
  function Reader() {
    rendered.push(usePlayingVerse())
    return null
  }
  await mount(<Reader />)
  await listenTo(6)
  // Drops the renders from mounting and from the start of playback, so that only those caused by
  // the loop are counted.
  rendered.length = 0
  const before = store.getState()

  // Sends 24 positions, from 6 to 11.75. Verse 2 lasts until second 9 and verse 3 until 12, so
  // exactly one of them brings a new verse.
  for (let position = 6; position < 12; position += 0.25) act(() => playTo(position))
  expect(rendered).toEqual([3])
  // `toBe` compares identity: a position written to the store would have produced a new state
  // object.
  expect(store.getState()).toBe(before)
})

test('an opened verse of another chapter is found once its timestamps have loaded', async () => {
  // The delay lets the track arrive before its timestamps, so the chosen verse has to be
  // remembered until both are there.
  await services.addRule({ path: '*/timestamps/*', delay_ms: 300, times: 0 })
  await mount()
  await act(async () => store.dispatch(openVerse({ ...john3, chapter: '5', verse: '7' })))
  // Verse 7 begins at 3 × 7 = 21, and the seek adds 0.1.
  await soon(() => expect(speaker).toMatchObject({ track: { title: 'John 5' }, position: 21.1 }))
})

// A saved position counts if it names the current track or no track at all. One that belongs to
// another chapter is ignored, and playback starts at 0.
test.each([
  [{ parsedPosition: 70, trackId: 'ENGJXR-JHN-3' }, 70],
  [{ parsedPosition: 70 }, 70],
  [{ parsedPosition: 70, trackId: 'ENGJXR-JHN-2' }, 0],
])('the saved position %j restores second %i', async (saved, expected) => {
  const firstRun = await mount()
  firstRun.unmount()
  // Written after the first run is unmounted, so that the run cannot overwrite it with a position
  // of its own.
  await storage.setItem('chapterDetailPosition', JSON.stringify(saved))
  await mount()
  expect(speaker).toMatchObject({ position: expected, isPlaying: false })
})

test('a listener on 2G is warned once', async () => {
  const show = jest.fn()
  const unregister = registerDialog({ show, hide: jest.fn() })
  await mount()
  await dispatch(setNetworkState({ isConnected: true, details: { cellularGeneration: '2g' } }))
  // A slow network alone is no reason for a warning; it appears when listening starts.
  expect(show).not.toHaveBeenCalled()

  await listenTo(1)
  act(() => audioPlayer.pause())
  await listenTo(2)
  // Comparing the whole list of calls also proves that playing again after the pause brought no
  // second warning.
  expect(show.mock.calls).toEqual([[expect.objectContaining({ title: 'Slow Connection' })]])
  unregister()
})
