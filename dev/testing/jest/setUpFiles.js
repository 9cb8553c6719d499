// Node has neither the browser's nor the phones' documents folder: each test file gets one in memory.
jest.mock('@/platform/files/files', () => ({
  files: require('../memoryFiles').createMemoryFiles(),
}))
jest.mock('@/platform/downloader/downloader', () => require('../memoryDownloader'))
