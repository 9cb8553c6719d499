import { type AudioStatus, setAudioModeAsync } from 'expo-audio'

import { createAudioPlayer } from './createAudioPlayer'
import { createEngine } from './engine'
import type { AudioTrack } from './types'

const loading = { currentTime: 0, duration: 0, isLoaded: false, isBuffering: true, playing: false }
const ready = { ...loading, duration: 100, isLoaded: true, isBuffering: false }

/** A fake of the native iOS player. */
function createPhone() {
  const phone = {
    currentStatus: loading,
    get isLoaded() {
      return phone.currentStatus.isLoaded
    },
    send: (_status: Partial<AudioStatus>) => {},
    addListener: (_: string, listener: (status: Partial<AudioStatus>) => void) =>
      (phone.send = listener),
    replace: () => (phone.currentStatus = loading),
    play: jest.fn(),
    pause: jest.fn(),
    seekTo: jest.fn(async () => {}),
    setPlaybackRate: jest.fn(),
    setActiveForLockScreen: jest.fn(),
    updateLockScreenMetadata: jest.fn(),
  }
  return phone
}

let mockPhone: ReturnType<typeof createPhone>
jest.mock('expo-audio', () => ({
  createAudioPlayer: () => mockPhone,
  setAudioModeAsync: jest.fn(async () => {}),
  preload: async () => {},
  clearAllPreloadedSources: async () => {},
}))

const tracks = ['a', 'b'].map((id): AudioTrack => ({
  id,
  url: `https://example.org/${id}.mp3`,
  type: 'default',
  title: id,
  album: '',
  artist: '',
  artwork: 'https://example.org/art.png',
  duration: 100,
}))

const settle = () => new Promise((resolve) => setTimeout(resolve))

function become(status: Partial<typeof ready>, news: Partial<AudioStatus> = {}) {
  mockPhone.currentStatus = { ...ready, ...status }
  mockPhone.send({ ...mockPhone.currentStatus, ...news })
}

async function open(position = 0) {
  mockPhone = createPhone()
  const player = createAudioPlayer(createEngine)
  player.setQueue(tracks, { position })
  await settle()
  return player
}

test('late status updates of the previous track neither move nor pause the next', async () => {
  const player = await open()
  player.play()
  become({ playing: true, currentTime: 50 })
  player.skipBy(1)
  await settle()

  mockPhone.send({ ...ready, playing: true, currentTime: 50.2 })
  mockPhone.send({ ...ready, playing: false, currentTime: 50.3 })
  expect([player.getState(), player.getProgress().position]).toEqual(['buffering', 0])
})

test('an external pause is followed, but stopping at the end is not mistaken for one', async () => {
  const player = await open()
  become({ playing: true, currentTime: 50 })
  become({ currentTime: 50 })
  expect(player.getState()).toBe('paused')

  become({ playing: true, currentTime: 99 })
  become({ currentTime: 100 })
  become({ currentTime: 100 }, { didJustFinish: true })
  expect([player.getTrack()?.id, player.isPlaying()]).toEqual(['b', true])
})

test('"play" on the lock screen takes the audio session and focus, once', async () => {
  await open()
  jest.mocked(setAudioModeAsync).mockClear()
  become({ playing: true, currentTime: 1 })
  await settle()
  become({ playing: true, currentTime: 2 })
  await settle()
  expect(setAudioModeAsync).toHaveBeenCalledTimes(1)
  expect(mockPhone.play).toHaveBeenCalledTimes(1)
})

test.each([
  ['the start position', undefined, 40],
  ['a seek to the very beginning', 0, 0],
])('sound waits until the track has loaded and taken %s', async (_, seekTo, expected) => {
  const player = await open(40)
  player.play()
  if (seekTo !== undefined) player.seek(seekTo)
  await settle()
  expect(mockPhone.play).not.toHaveBeenCalled()

  become({})
  await settle()
  expect(mockPhone.seekTo.mock.calls).toEqual([[expected, 0, 0]])
  expect(mockPhone.play).toHaveBeenCalled()
})

test('the lock screen appears with the first playback, and is activated only once', async () => {
  const player = await open()
  expect(mockPhone.setActiveForLockScreen).not.toHaveBeenCalled()

  player.play()
  await settle()
  player.reset()
  player.setQueue(tracks, { index: 1 })
  player.play()
  await settle()
  expect(mockPhone.setActiveForLockScreen).toHaveBeenCalledTimes(1)
  expect(mockPhone.updateLockScreenMetadata).toHaveBeenLastCalledWith(
    expect.objectContaining({ title: 'b' }),
  )
})

test('a phone that refuses to play leaves the player paused', async () => {
  const player = await open()
  mockPhone.play.mockImplementation(() => {
    throw new Error('The session could not be activated')
  })
  player.play()
  await settle()
  expect(player.getState()).toBe('paused')
})
