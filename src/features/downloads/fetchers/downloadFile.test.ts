import { download } from '@/platform/downloader/downloader'

import { downloadFile } from './downloadFile'
import type { Job } from './job'

jest.mock('@/platform/downloader/downloader', () => ({ download: jest.fn() }))
beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it('stops a silent transfer, but not for the time that the app was suspended', async () => {
  let isStopped = false
  jest.mocked(download).mockImplementation(({ signal }) => {
    signal.addEventListener('abort', () => (isStopped = true))
    return new Promise(() => {})
  })
  const job = { signal: new AbortController().signal } as Job
  void downloadFile(job, { id: 'id', url: 'url', destination: 'file' })
  await jest.advanceTimersByTimeAsync(1000)

  jest.setSystemTime(Date.now() + 600_000)
  await jest.advanceTimersByTimeAsync(45_000)
  expect(isStopped).toBe(false)
  await jest.advanceTimersByTimeAsync(45_000)
  expect(isStopped).toBe(true)
})
