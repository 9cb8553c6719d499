/* global afterEach */

// `processReducers` catches a handler's error and only logs it, so a broken reducer would pass
// unnoticed. A test that breaks one on purpose checks `log` and then calls its `mockClear`.
jest.mock('@/core/utils/log', () => ({ log: jest.fn() }))

const { log } = require('@/core/utils/log')

afterEach(() => {
  const failure = log.mock.calls.find(([label]) => label === 'Reducer Failure')
  log.mockClear()
  if (!failure) return
  const [, type, cause] = failure
  throw new Error(`Reducer Failure on ${type}`, { cause })
})
