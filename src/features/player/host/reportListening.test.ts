import { fireEvent } from '@/core/analytics'
import type { PlayerTrack } from '@/core/records/player'
import { playTo, reportFromEngine } from '@dev/testing/fakeEngine'
import { createTestStore } from '@dev/testing/testStore'

import { audioPlayer } from '../audioPlayer'
import { buildTrack } from '../tracks/buildTrack'
import { reportListening } from './reportListening'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))
jest.mock('@/core/analytics', () => ({
  ...jest.requireActual<object>('@/core/analytics'),
  fireEvent: jest.fn(),
}))

const track = (chapter: number): PlayerTrack =>
  buildTrack({
    id: `ENGJXR-JHN-${chapter}`,
    url: `https://example.org/${chapter}.mp3`,
    title: `John ${chapter}`,
    album: 'John',
    artist: '',
    duration: 100,
  })

const wait = (seconds: number) => jest.advanceTimersByTime(seconds * 1000)

test.each([
  [
    'an app that sleeps in between',
    [60],
    () => {
      wait(60)
      playTo(60)
    },
  ],
  [
    'an app that wakes up after two tracks',
    [100, 40],
    () => {
      wait(140)
      for (let second = 0; second < 100; second++) playTo(second)
      reportFromEngine({ type: 'ended' })
      for (let second = 0; second <= 40; second++) playTo(second)
    },
  ],
  [
    'a listener who seeks',
    [10],
    () => {
      wait(5)
      playTo(5)
      playTo(80)
      playTo(20)
      wait(5)
      playTo(25)
    },
  ],
])('%s: %j seconds are reported', (_, expected, listen) => {
  jest.useFakeTimers()
  const stop = reportListening(createTestStore())
  audioPlayer.setQueue([track(3), track(4)])
  audioPlayer.play()
  playTo(0)
  listen()
  audioPlayer.pause()
  const sent = jest.mocked(fireEvent).mock.calls.map(([, attributes]) => attributes?.playtime)
  expect(sent).toEqual(expected)
  jest.mocked(fireEvent).mockClear()
  stop()
  jest.useRealTimers()
})
