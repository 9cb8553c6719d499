import { createEngine, playTo, reportFromEngine, speaker } from '@dev/testing/fakeEngine'

import { appState } from '../appState/appState'
import { createAudioPlayer } from './createAudioPlayer'
import type { AudioTrack } from './types'

// Only iOS suspends a silent app.
jest.mock('../os/os', () => ({ isIOS: true }))

const track = (id: string): AudioTrack => ({
  id,
  url: `https://example.org/${id}.mp3`,
  type: 'default',
  title: id,
  album: '',
  artist: '',
  artwork: '',
  duration: 100,
})

function startPlaying(...ids: string[]) {
  const player = createAudioPlayer(createEngine)
  player.setQueue(ids.map(track))
  player.play()
  playTo(1)
  return player
}

const end = () => reportFromEngine({ type: 'ended' })

test('a queue plays through at its rate, then is paused at its beginning', () => {
  const player = startPlaying('a', 'b')
  const changes: unknown[] = []
  player.subscribe((event) => {
    if (event.type === 'trackChanged')
      changes.push([event.lastTrack?.id, event.lastProgress.position])
  })
  player.setRate(1.5)

  end()
  expect(speaker).toMatchObject({ track: { id: 'b' }, isPlaying: true, rate: 1.5 })
  end()
  expect(speaker).toMatchObject({ track: { id: 'a' }, isPlaying: false, position: 0 })
  expect(player.getState()).toBe('paused')
  expect(changes).toEqual([
    ['a', 100],
    ['b', 100],
  ])
})

test.each([
  { repeats: true, step: -1, expected: 'c' },
  { repeats: false, step: -1, expected: 'a' },
  { repeats: false, step: 1, expected: 'b' },
])('a step of $step from the first track, repeats $repeats', ({ repeats, step, expected }) => {
  const player = startPlaying('a', 'b', 'c')
  player.setRepeats(repeats)
  player.skipBy(step)
  expect(speaker).toMatchObject({ track: { id: expected }, isPlaying: true })
})

test.each([
  { repeats: false, expected: ['b', 'c'] },
  { repeats: true, expected: ['b', 'a'] },
])('a phone knows what it can go on to, repeats $repeats', ({ repeats, expected }) => {
  const player = startPlaying('a', 'b')
  player.setRepeats(repeats)
  // The last one would begin in its middle.
  player.setSavedPositions(({ id }) => (id === 'd' ? 40 : undefined))
  player.setFollowing(['c', 'd', 'e'].map(track))
  expect(speaker.upcoming.map(({ id }) => id)).toEqual(expected)
})

test.each([
  ['goes on with the next tracks', false],
  ['stays silent if it was paused meanwhile', true],
])('a player that waits for tracks %s', (_, isPausedMeanwhile) => {
  const player = startPlaying('a')
  player.setQueue([])
  expect(speaker.isPlaying).toBe(false)
  if (isPausedMeanwhile) player.pause()

  player.setQueue([track('b')])
  expect(speaker.isPlaying).toBe(!isPausedMeanwhile)
})

test('a phone that waits in vain for the next track stays silent in the end', () => {
  jest.useFakeTimers()
  const player = startPlaying('a')
  player.setQueue([])
  for (let minute = 0; minute < 11; minute++) {
    reportFromEngine({ type: 'waiting' })
    jest.advanceTimersByTime(60_000)
  }
  expect(player.getState()).toBe('buffering')
  reportFromEngine({ type: 'waiting' })
  player.setQueue([track('b')])
  expect([player.getState(), speaker.isPlaying]).toEqual(['paused', false])
  jest.useRealTimers()
})

test('after a failure, play resumes the same queue where it stopped', () => {
  const player = startPlaying('a', 'b')
  playTo(42)
  reportFromEngine({ type: 'failed' })
  expect(player.getState()).toBe('failed')
  Object.assign(speaker, { track: undefined, position: 0, isPlaying: false })

  player.play()
  expect(speaker).toMatchObject({ track: { id: 'a' }, position: 42, isPlaying: true })
  end()
  expect(speaker.track?.id).toBe('b')
})

test.each([
  [9, true],
  [11, false],
])('%i minutes after a failure, another track plays at once: %s', (minutes, plays) => {
  jest.useFakeTimers()
  const player = startPlaying('a', 'b')
  reportFromEngine({ type: 'failed' })
  jest.advanceTimersByTime(minutes * 60_000)
  player.skipBy(1)
  expect(speaker).toMatchObject({ track: { id: 'b' }, isPlaying: plays })
  jest.useRealTimers()
})

test('once the audio service has restarted, a new engine plays on', () => {
  const createEngines = jest.fn(createEngine)
  const player = createAudioPlayer(createEngines)
  player.setQueue([track('a')])
  player.play()
  playTo(42)
  reportFromEngine({ type: 'lost' })
  expect(createEngines).toHaveBeenCalledTimes(2)
  expect(speaker).toMatchObject({ track: { id: 'a' }, position: 42, isPlaying: true })
})

test('a stream that never starts counts as failed, and is silent should it start later', () => {
  jest.useFakeTimers()
  const player = createAudioPlayer(createEngine)
  player.setQueue([track('a')])
  player.play()
  for (let second = 0; second < 24; second++) {
    reportFromEngine({ type: 'buffering' })
    jest.advanceTimersByTime(1000)
  }
  expect(player.getState()).toBe('buffering')
  jest.advanceTimersByTime(1000)
  expect([player.getState(), speaker.isPlaying]).toEqual(['failed', false])

  player.play()
  playTo(1)
  jest.advanceTimersByTime(60_000)
  expect(player.getState()).toBe('playing')
  jest.useRealTimers()
})

test.each([
  ['active', 'next', 'buffering'],
  ['background', 'next', 'failed'],
  ['background', 'pause and play', 'failed'],
] as const)(
  '25 seconds after a stall began on an iPhone in state "%s", the track after "%s" is %s',
  (status, command, state) => {
    jest.useFakeTimers()
    jest.spyOn(appState, 'current').mockReturnValue(status)
    const player = startPlaying('a', 'b')
    reportFromEngine({ type: 'buffering' })
    jest.advanceTimersByTime(20_000)
    if (command === 'next') player.skipBy(1)
    else {
      player.pause()
      player.play()
    }
    jest.advanceTimersByTime(5000)
    expect(player.getState()).toBe(state)
    jest.useRealTimers()
  },
)
