import { playTo, reportFromEngine, speaker } from '@dev/testing/fakeEngine'
import { createTestStore } from '@dev/testing/testStore'

import { audioPlayer } from './audioPlayer'
import { getSleepTimeEnd, startSleepTimer } from './sleepTimer'
import { buildTrack } from './tracks/buildTrack'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const MINUTE = 60_000

beforeEach(() => {
  jest.useFakeTimers()
  const names = { id: 'a', title: '', album: '', artist: '' }
  audioPlayer.setQueue([buildTrack({ ...names, url: 'https://example.org/a', duration: 900 })])
  audioPlayer.play()
  playTo(1)
})
afterEach(() => jest.useRealTimers())

test('at its end the sound fades, pauses, and is at full volume for the next time', () => {
  startSleepTimer(Date.now() + MINUTE)
  jest.advanceTimersByTime(MINUTE - 1)
  expect(speaker).toMatchObject({ isPlaying: true, volume: 1 })
  jest.advanceTimersByTime(201)
  expect(speaker).toMatchObject({ isPlaying: true, volume: 0.5 })
  jest.advanceTimersByTime(200)
  expect(speaker).toMatchObject({ isPlaying: false, volume: 1 })
})

test('it ends in the background too, where no timer runs', () => {
  startSleepTimer(Date.now() + MINUTE)
  jest.setSystemTime(Date.now() + MINUTE)
  playTo(60)
  jest.setSystemTime(Date.now() + 1000)
  playTo(61)
  expect(speaker).toMatchObject({ isPlaying: false, volume: 1 })
})

test('it also ends the attempts to play after a lost connection', () => {
  startSleepTimer(Date.now() + MINUTE)
  reportFromEngine({ type: 'failed' })
  jest.setSystemTime(Date.now() + MINUTE)
  reportFromEngine({ type: 'waiting' })
  jest.setSystemTime(Date.now() + 1000)
  reportFromEngine({ type: 'waiting' })
  expect(audioPlayer.getState()).toBe('paused')
})

test('it also ends what plays on after a call', () => {
  startSleepTimer(Date.now() + MINUTE)
  reportFromEngine({ type: 'interrupted' })
  jest.setSystemTime(Date.now() + 2 * MINUTE)
  playTo(2)
  jest.advanceTimersByTime(1000)
  expect(speaker).toMatchObject({ isPlaying: false, volume: 1 })
})

test('one that ran out unnoticed during a pause does not stop the next listening', () => {
  startSleepTimer(Date.now() + MINUTE)
  audioPlayer.pause()
  jest.setSystemTime(Date.now() + 60 * MINUTE)
  audioPlayer.play()
  playTo(2)
  jest.advanceTimersByTime(2 * MINUTE)
  expect(speaker).toMatchObject({ isPlaying: true, volume: 1 })
})

test('one that has passed, or was cancelled, leaves the sound alone', () => {
  startSleepTimer(Date.now() - 1)
  startSleepTimer(Date.now() + MINUTE)?.()
  jest.advanceTimersByTime(2 * MINUTE)
  playTo(120)
  expect(speaker.isPlaying).toBe(true)
})

const end = new Date('2030-01-02T03:04:05Z')

test.each([
  [end, end.getTime()],
  [end.getTime(), end.getTime()],
  [end.toISOString(), end.getTime()],
  [false, undefined],
  ['soon', undefined],
])('a stored end of %p', (stored, expected) => {
  const state = createTestStore().getState()
  const settings = Object.assign({ ...state.settings }, { sleepTimeDate: stored })
  expect(getSleepTimeEnd({ ...state, settings })).toBe(expected)
})
