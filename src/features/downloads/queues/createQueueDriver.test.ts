import type { ThunkContext } from '@/core/thunkUtils'
import { download } from '@/platform/downloader/downloader'
import { ExpiredUrlError } from '@/platform/downloader/ExpiredUrlError'
import { createTestStore } from '@dev/testing/testStore'

import { downloadFile } from '../fetchers/downloadFile'
import { createQueueDriver } from './createQueueDriver'

jest.mock('@/platform/downloader/downloader', () => ({ download: jest.fn() }))
beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

/** Runs an item of one file for five minutes, and counts how it has ended. */
async function runItem() {
  const ends = { lost: 0, failed: 0 }
  const { dispatch, getState } = createTestStore()
  const api = { isPlatformReachable: async () => true }
  const driver = createQueueDriver(
    { dispatch, getState, api } as unknown as ThunkContext,
    {
      limit: 1,
      fetch: (job) => downloadFile(job, { id: 'id', url: 'url', destination: 'file' }),
      fail: () => () => true,
    },
    {
      onFailure: () => (ends.failed += 1),
      onPlatformLost: () => (ends.lost += 1),
      onStorageFull() {},
      onQueued() {},
    },
  )
  driver.step([{ type: 'copyright', bibleId: 'ENGKJV' } as never], true)
  await jest.advanceTimersByTimeAsync(5 * 60_000)
  return ends
}

it.each([
  ['keeps a file in the queue if some had arrived before', true, { lost: 1, failed: 0 }],
  ['gives a file up after three attempts', false, { lost: 0, failed: 1 }],
])('without data for 45 seconds, %s', async (_, hasData, expected) => {
  jest.mocked(download).mockImplementation(({ signal, onProgress }) => {
    if (hasData) onProgress()
    return new Promise((_, reject) =>
      signal.addEventListener('abort', () => reject(new Error('The transfer was stopped'))),
    )
  })
  expect(await runItem()).toEqual(expected)
})

it('requests a file anew as often as its URL expires in the queue of the system', async () => {
  jest.mocked(download).mockReset()
  for (let turn = 1; turn <= 4; turn += 1) {
    jest.mocked(download).mockRejectedValueOnce(new ExpiredUrlError())
  }
  expect(await runItem()).toEqual({ lost: 0, failed: 0 })
  expect(download).toHaveBeenCalledTimes(5)
})
