/*
 * Checks `stringifyBlocks` against plain `JSON.stringify`, at depths from the whole value as one
 * part to leaves added singly. The texts cached for `before` are reused for the days that `after`
 * shares with it.
 */
import { stringifyBlocks } from './stringifyBlocks'

it('gives the JSON text without the token, also after one part has changed', () => {
  const days = [{ id: '1', items: [1, undefined] }, null, undefined, { id: '2', items: [] }]
  const before = { plans: [{ 'a "b"': 1, none: undefined, days }], apiToken: 'secret', empty: {} }
  const after = { plans: [{ ...before.plans[0], days: days.with(3, { id: '2', items: [3] }) }] }
  for (const [value, plain] of [
    [before, { plans: before.plans, empty: {} }],
    [after, after],
  ]) {
    for (const depth of [0, 2, 4, 9]) {
      expect(stringifyBlocks(value, depth).join('')).toBe(JSON.stringify(plain))
    }
  }
})
