/*
 * Sends one action through slices built from two tables, to show which handlers still take effect
 * when one throws or finds no part to work on. The last cases check when a load is due, given one
 * time for its cache and one for its retry.
 */
import { action } from './actions'
import { checkErrorAndCache } from './loadState'
import { createReducer, processReducers } from './reducerUtils'
import { log } from './utils/log'

type Counter = { steps: string[]; part?: { seen: boolean } }

describe('a slice', () => {
  it('keeps what was changed before a handler failed, and skips the later tables', () => {
    const reducer = processReducers<Counter>({ steps: [] }, [
      createReducer<Counter>({
        LOG_OUT({ steps }) {
          steps.push('first')
          throw new Error('broken handler')
        },
      }),
      createReducer<Counter>({ LOG_OUT: ({ steps }) => steps.push('second') }),
    ])

    // The error is caught inside the Immer recipe, so the draft with 'first' is still finished.
    // The loop over the tables ends there, so 'second' is not pushed.
    expect(reducer(undefined, action('LOG_OUT')).steps).toEqual(['first'])
    expect(log).toHaveBeenCalledWith('Reducer Failure', 'LOG_OUT', new Error('broken handler'))
    jest.mocked(log).mockClear()
  })

  it('skips only the table whose part is missing', () => {
    const reducer = processReducers<Counter>({ steps: [] }, [
      createReducer({ LOG_OUT: (part) => (part.seen = true) }, (state: Counter) => state.part),
      createReducer<Counter>({ LOG_OUT: ({ steps }) => steps.push('second') }),
    ])

    // Without a `part` the first table returns early instead of throwing, so the loop goes on.
    expect(reducer(undefined, action('LOG_OUT'))).toEqual({ steps: ['second'] })
    expect(reducer({ steps: [], part: { seen: false } }, action('LOG_OUT')).part?.seen).toBe(true)
  })
})

it.each([
  ['never loaded', 0, 0, true],
  ['fresh', 3_600_000, 0, false],
  ['fresh, but a failed reload may be tried again', 3_600_000, -1000, true],
  ['stale, but failed a moment ago', -1000, 10_000, false],
])('a load that is %s', (_, cacheIn, retryIn, due) => {
  // Zero stays zero, meaning no time was set, instead of becoming the present moment.
  const stamp = (offset: number) => offset && Date.now() + offset
  expect(checkErrorAndCache(stamp(cacheIn), stamp(retryIn))).toBe(due)
})
