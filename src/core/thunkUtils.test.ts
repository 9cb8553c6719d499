/*
 * Runs one thunk whose callbacks and action creators write their names to a shared list, so that
 * both the order of the steps and the outcome can be checked for each place of failure.
 */
import { createTestStore } from '@dev/testing/testStore'

import { createThunk } from './thunkUtils'

const failure = { message: 'refused', code: 403 }

it.each([
  ['nowhere', ['start', 'onStart', 'success', 'onSuccess'], { ok: true, result: 7 }],
  ['onStart', ['start', 'onStart', 'failed', 'onFail'], { ok: false, error: failure }],
  [
    'onSuccess',
    ['start', 'onStart', 'success', 'onSuccess', 'failed', 'onFail'],
    { ok: false, error: failure },
  ],
])('an operation that fails in %s ends without throwing', async (failing, expected, outcome) => {
  const steps: string[] = []
  const step = (name: string) => () => {
    steps.push(name)
    // The rejection carries the message and code that the outcome's `error` must show.
    if (name === failing) return Promise.reject(Object.assign(new Error(), failure))
    return Promise.resolve(7)
  }
  const announce = (type: string) => () => {
    steps.push(type)
    return { type }
  }
  const operation = createThunk({
    onStart: step('onStart'),
    onSuccess: step('onSuccess'),
    onFail: step('onFail'),
    actions: [announce('start'), announce('success'), announce('failed')],
  })
  const store = createTestStore()

  // A failure in `onSuccess` comes after the success action was dispatched, so both endings
  // appear.
  expect(await store.dispatch(operation())).toEqual(outcome)
  expect(steps).toEqual(expected)
})
