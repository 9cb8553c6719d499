/*
 * Checks when the timeout shared by all transfers stops them, using fake timers and a downloader
 * that never finishes by itself. Each case lets time pass in a way that must not count as silence;
 * then 30 silent seconds have to be tolerated and 60 have to stop both transfers.
 */
import { download } from '@/platform/downloader/downloader'
import { createTestStore, setOnline } from '@dev/testing/testStore'

import { downloadFile } from './downloadFile'
import type { Job } from './job'

jest.mock('@/platform/downloader/downloader', () => ({ download: jest.fn() }))
beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const MINUTE = 60_000

/** Starts two transfers, of which only the first is told of bytes. Both end when they are stopped. */
function startTwo() {
  const store = createTestStore()
  let receive = () => {}
  let stopped = 0
  jest.mocked(download).mockImplementation(({ destination, signal, onProgress }) => {
    if (destination === 'first') receive = onProgress
    // Settles only through the abort signal, so the count of stopped transfers comes from the
    // timeout alone.
    return new Promise((_, reject) => {
      signal.addEventListener('abort', () => {
        stopped += 1
        reject(new Error('The transfer was stopped'))
      })
    })
  })
  const job = { signal: new AbortController().signal, getState: store.getState } as Job
  const ends = ['first', 'second'].map((destination) =>
    downloadFile(job, { id: destination, url: 'url', destination }).catch(() => {}),
  )
  return { store, receive: () => receive(), stopped: () => stopped, ended: Promise.all(ends) }
}

it.each<[string, (app: ReturnType<typeof startTwo>) => unknown]>([
  [
    'another transfer that gets bytes',
    async ({ receive }) => {
      for (let seconds = 0; seconds < 150; seconds += 30) {
        await jest.advanceTimersByTimeAsync(30_000)
        receive()
      }
    },
  ],
  ['the time that the app was suspended', () => jest.setSystemTime(Date.now() + 10 * MINUTE)],
  [
    'the time without a connection',
    async ({ store }) => {
      await jest.advanceTimersByTimeAsync(30_000)
      setOnline(store, false)
      await jest.advanceTimersByTimeAsync(10 * MINUTE)
      setOnline(store, true)
    },
  ],
])('stops silent transfers, but not for %s', async (_, pass) => {
  const app = startTwo()
  // Also lets pending promises run, so that both downloads have started before the case begins.
  await jest.advanceTimersByTimeAsync(1000)
  await pass(app)
  // The clock ticks every 5 seconds and the tenth silent tick stops the transfers. Six ticks fit
  // into these 30 seconds, and the tenth falls into the next 30.
  await jest.advanceTimersByTimeAsync(30_000)
  expect(app.stopped()).toBe(0)
  await jest.advanceTimersByTimeAsync(30_000)
  expect(app.stopped()).toBe(2)
  // The transfers and their clock are shared by the whole module, so both downloads must have
  // cleaned up before the next case starts.
  await app.ended
})
