import { config } from '@/config'
import { action } from '@/core/actions'
import { initialItemState } from '@/core/loadState'
import type { Plan } from '@/core/records/plan'
import type { Playlist, PlaylistItem } from '@/core/records/playlist'
import { delay } from '@/core/utils/delay'
import { deleteVerse } from '@/features/downloads/deleteDownloads'
import { initialState as downloads } from '@/features/downloads/downloadsSlice'
import { initialState as plans } from '@/features/plans/plansSlice'
import { initialState as playlists } from '@/features/playlists/playlistsSlice'
import { files } from '@/platform/files/files'
import type { AppStore } from '@/store/shared/storeHooks'
import { playTo, reportFromEngine, speaker } from '@dev/testing/fakeEngine'
import { createTestStore, setOnline } from '@dev/testing/testStore'

import { audioPlayer } from '../audioPlayer'
import { connectPlayer } from '../host/connectPlayer'
import { initializeTrackPlayer } from '../playerActions'
import {
  leaveEmptyQueue,
  onNextPressAction,
  onPreviousPressAction,
  skipToTrack,
  startPlaylistItems,
} from './playlistAudioActions'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const item = (id: string, fields: Partial<PlaylistItem>): PlaylistItem => ({
  id,
  filesetId: 'ENGJXRN2SA',
  bibleId: 'ENGJXR',
  bookId: 'JHN',
  chapterStart: 3,
  chapterEnd: 3,
  verseStart: 16,
  verseEnd: 16,
  verses: 1,
  fullChapter: false,
  duration: 60,
  completed: false,
  metadata: { bibleId: 'ENGJXR', bibleName: 'English Sample Version', bookName: 'John' },
  ...fields,
})

const busy = { ...initialItemState({}).state, saving: false }
const playlist: Playlist = {
  id: '602',
  name: 'Love',
  thumbnail: 'https://example.org/love.png',
  verses: 4,
  items: [
    item('verse', { verseText: ['For God so loved'], itemTimestamps: { 16: 1 } }),
    item('text', { filesetId: 'ENGJXRN_ET' }),
    item('range', { verseEnd: 18 }),
    item('whole', { chapterEnd: 4, verseStart: 0, verseEnd: 0, fullChapter: true }),
  ],
  state: { ...busy, following: false },
}
const progress = { completed: false, percentageCompleted: 0 }
const day = { ...progress, id: '1', playlistId: '602', playlist }
const plan: Plan = {
  ...progress,
  id: '58',
  name: 'One day',
  thumbnail: 'https://example.org/plan.png',
  totalDays: 1,
  days: [{ ...day, state: { ...busy } }],
  playedTracks: [],
  state: { ...busy, addingDay: false, resetting: false, stopping: false, starting: false },
}

let store: AppStore
let disconnect: () => void

beforeEach(async () => {
  // The single verse is on record as downloaded too, but its file is gone.
  const verses = { ENGJXR: { '3JHN16to16': { text: true }, '3JHN16to18': { text: true } } }
  await files.writeText('Tavora/downloads/ENGJXR/JHN/verses/3JHN16to18.mp3', 'sound')
  store = createTestStore({
    preloadedState: {
      downloads: { ...downloads, verses },
      playlists: { ...playlists, USER: { ...playlists.USER, playlists: [playlist] } },
      plans: { ...plans, USER: { ...plans.USER, plans: [plan] } },
    },
  })
  disconnect = connectPlayer(store)
})
afterEach(() => disconnect())

const start = (id: string) =>
  store.dispatch(startPlaylistItems({ playlistId: '602', playlistItem: { id }, shouldPlay: true }))
const end = () => reportFromEngine({ type: 'ended' })
const streamOf = (passage: string) =>
  `${config.platformUrl}/playlists/${passage}/item-hls?key=${config.platformKey}&v=4`

test('a playlist starts at the pressed item, leaves texts out and repeats', async () => {
  await start('range')
  const { player, playlists } = store.getState()
  expect(player.queue.map(({ title, type }) => [title, type])).toEqual([
    ['John 3:16', 'hls'],
    ['John 3:16-18', 'default'],
    ['John 3-4', 'hls'],
  ])
  expect(player.queue[0]?.url).toBe(streamOf('ENGJXRN2SA-JHN-3-16-16'))
  expect(player.queue[2]?.url).toBe(streamOf('ENGJXRN2SA-JHN-3--'))
  expect(playlists.currentPlaylistId).toBe('602')
  expect(speaker).toMatchObject({
    track: { id: 'range', artwork: playlist.thumbnail },
    isPlaying: true,
  })
  // The queue is saved with each pause.
  expect(JSON.stringify(player)).not.toMatch(/For God|itemTimestamps/)

  end()
  end()
  expect(speaker).toMatchObject({ track: { id: 'verse' }, isPlaying: true })
  expect(store.getState().player.currentTrack).toMatchObject({ id: 'verse', index: 0 })
})

test('a reader that closes late does not stop what has been started since', async () => {
  const starting = start('range')
  store.dispatch(leaveEmptyQueue())
  await starting
  expect(speaker).toMatchObject({ track: { id: 'range' }, isPlaying: true })
})

test('of two playlists that are started in a row, the later one plays', async () => {
  // Its one passage was not downloaded, so there is no file to look for.
  const items = [{ ...item('7', { verseStart: 17, verseEnd: 17 }), id: 7 }]
  const other = { ...playlist, id: 603, thumbnail: 'not a URL', items }
  store.dispatch(action('PLAYLIST_STORE', { playlist: other }))
  const first = start('range')
  await store.dispatch(startPlaylistItems({ playlistId: '603', shouldPlay: true }))
  await first
  expect(speaker).toMatchObject({ track: { id: '7', artwork: '' }, isPlaying: true })
  expect(store.getState().playlists.currentPlaylistId).toBe('603')
})

test('an item without audio starts nothing and disturbs nothing', async () => {
  await start('text')
  expect(speaker.isPlaying).toBe(false)
  expect(store.getState().player.currentTrack).toMatchObject({ id: 'verse', index: 0 })

  await store.dispatch(skipToTrack({ trackId: 'whole', shouldPlay: true }))
  await store.dispatch(skipToTrack({ trackId: 'text', shouldPlay: true }))
  expect(speaker).toMatchObject({ track: { id: 'whole' }, isPlaying: true })
})

test('offline only files are queued; started again online, the passage plays on', async () => {
  setOnline(store, false)
  await start('range')
  expect(audioPlayer.getQueue().map(({ id }) => id)).toEqual(['range'])

  setOnline(store, true)
  playTo(30)
  await start('range')
  expect(speaker).toMatchObject({ track: { id: 'range' }, position: 30, isPlaying: true })
  expect(store.getState().player.queue).toHaveLength(3)
})

test('a passage that was left out offline is queued when it is chosen online', async () => {
  setOnline(store, false)
  await start('range')
  setOnline(store, true)
  await store.dispatch(skipToTrack({ trackId: 'whole', elapsedTime: 7, shouldPlay: true }))
  expect(speaker).toMatchObject({ track: { id: 'whole' }, position: 7, isPlaying: true })
  expect(store.getState().player.queue).toHaveLength(3)
})

test('a missing item that is overtaken leaves alone what was opened meanwhile', async () => {
  setOnline(store, false)
  await start('range')
  setOnline(store, true)
  const skipping = store.dispatch(
    skipToTrack({ trackId: 'whole', elapsedTime: 7, shouldPlay: true }),
  )
  await store.dispatch(startPlaylistItems({ playlistId: '602' }))
  await skipping
  expect(speaker).toMatchObject({ track: { id: 'verse' }, position: 0, isPlaying: false })
})

test('a queued passage changes to its file once downloaded, and back once deleted', async () => {
  const range = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3, verseStart: 16, verseEnd: 16 }
  await store.dispatch(deleteVerse(range))
  await start('verse')
  playTo(12)

  await files.writeText('Tavora/downloads/ENGJXR/JHN/verses/3JHN16to16.mp3', 'sound')
  store.dispatch(
    action('COMPLETE_AUDIO_DOWNLOAD', { ...range, type: 'verse', id: 'verse', filesetId: '' }),
  )
  await delay(0)
  expect(speaker).toMatchObject({ track: { type: 'default' }, position: 12, isPlaying: true })
  expect(store.getState().player.queue[0]?.url).toMatch(/^file:/)

  await store.dispatch(deleteVerse(range))
  await delay(0)
  expect(speaker).toMatchObject({ track: { type: 'hls' }, position: 12, isPlaying: true })
})

test("a plan day plays once, and a plan that is not the user's fails", async () => {
  const request = { playlistType: 'PLAN', planPlaylistId: '602', shouldPlay: true } as const
  await store.dispatch(
    startPlaylistItems({ ...request, planId: '58', playlistItem: { id: 'whole' } }),
  )
  expect(speaker.track).toMatchObject({
    plan: { id: '58' },
    planPlaylistId: '602',
    artwork: plan.thumbnail,
  })
  expect(store.getState().plans).toMatchObject({
    currentPlanId: '58',
    currentPlanPlaylistId: '602',
  })
  end()
  expect(speaker).toMatchObject({ track: { id: 'verse' }, isPlaying: false })

  const outcome = await store.dispatch(startPlaylistItems({ ...request, planId: '59' }))
  expect(outcome.ok).toBe(false)
  expect(speaker.track).toBeUndefined()
})

test('a day of one passage is back at its beginning once it has ended', async () => {
  setOnline(store, false)
  const day = { planId: '58', planPlaylistId: '602' }
  await store.dispatch(startPlaylistItems({ ...day, playlistType: 'PLAN', shouldPlay: true }))
  playTo(30)
  end()
  expect(store.getState().player).toMatchObject({
    queue: [{ id: 'range' }],
    currentTrack: { id: 'range', elapsedTime: 0 },
  })
})

test('next and previous go around a playlist, and play even after a pause', async () => {
  await start('whole')
  audioPlayer.pause()
  store.dispatch(onNextPressAction())
  expect(speaker).toMatchObject({ track: { id: 'verse' }, isPlaying: true })
  expect(store.getState().player.currentTrack).toMatchObject({ id: 'verse', index: 0 })

  store.dispatch(onPreviousPressAction())
  store.dispatch(onPreviousPressAction())
  expect(store.getState().player.currentTrack).toMatchObject({ id: 'range', index: 1 })
})

test('the next launch finds the queue where it was left, though nothing has paused it', async () => {
  await start('range')
  end()
  playTo(40.6)
  const { player } = store.getState()
  disconnect()

  // The app may have been updated, and its new build have another key.
  const queue = player.queue.map((track) => ({
    ...track,
    url: track.url.replace(config.platformKey, 'old'),
  }))
  const nextStore = createTestStore({ preloadedState: { player: { ...player, queue } } })
  await nextStore.dispatch(initializeTrackPlayer())
  const track = { id: 'whole', url: streamOf('ENGJXRN2SA-JHN-3--') }
  expect(speaker).toMatchObject({ track, position: 40, isPlaying: false })
  expect(audioPlayer.getQueue()[1]?.url).toMatch(/^file:/)
})

test.each([
  ['a minute', 60_000, 'buffering'],
  ['an hour', 3_600_000, 'paused'],
])('a connection that returns after %s ends a failure', async (_, gap, expected) => {
  await start('whole')
  setOnline(store, false)
  reportFromEngine({ type: 'failed' })
  expect(audioPlayer.getState()).toBe('failed')
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + gap)
  setOnline(store, true)
  expect(audioPlayer.getState()).toBe(expected)
  now.mockRestore()
})
