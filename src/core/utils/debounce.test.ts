/*
 * Plays calls on a fake clock and records what ran and when, as "argument@time".
 */
import { debounce, type DebounceOptions } from './debounce'

beforeEach(() => jest.useFakeTimers({ now: 0 }))
afterEach(() => jest.useRealTimers())

// With a wait of 500, the call at 600 runs at 1100. That ends the burst, so the call at 2000
// starts another and runs at once.
it.each<[string, DebounceOptions, number[], string[]]>([
  ['trailing', {}, [0, 300, 600], ['600@1100']],
  ['leading, one call', { leading: true }, [0], ['0@0']],
  ['leading, a burst', { leading: true }, [0, 300, 600, 2000], ['0@0', '600@1100', '2000@2000']],
])('runs at the right moments: %s', (_name, options, callTimes, expected) => {
  const runs: string[] = []
  const debounced = debounce((at: number) => runs.push(`${at}@${Date.now()}`), 500, options)
  for (const at of callTimes) setTimeout(() => debounced(at), at)
  jest.runAllTimers()
  expect(runs).toEqual(expected)
})

it('drops a cancelled call and runs a flushed one only once', () => {
  const runs: string[] = []
  const debounced = debounce((text: string) => runs.push(text), 500)
  debounced('cancelled')
  debounced.cancel()
  jest.runAllTimers()
  debounced('flushed')
  debounced.flush()
  expect(runs).toEqual(['flushed'])
  // Flushing also clears the timer, so no second run can follow.
  expect(jest.getTimerCount()).toBe(0)
})
