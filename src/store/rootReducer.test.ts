/*
 * Marks the slices of a test store, sends a reset through `rootReducer` and lists the slices that
 * still carry the mark.
 */
import { action } from '@/core/actions'
import { createTestStore } from '@dev/testing/testStore'

import { rootReducer } from './rootReducer'

// The names stand in the order of the `reducers` map, because the joined text is compared whole.
it.each([
  ['LOG_OUT', 'countries collections downloads downloadedChapters languages network settings'],
  [
    'RESET_CACHE',
    'bibles collections decision downloads downloadedChapters films network plans queue session settings',
  ],
  ['RELAUNCH', 'downloads audioDownloads downloadedChapters network queue session settings'],
] as const)('%s keeps only %s', (type, spared) => {
  // Left unmarked, so `rtkHlxApi` is missing from the `RESET_CACHE` list although that reset keeps
  // it.
  const { rtkHlxApi, ...slices } = createTestStore().getState()
  const marked = Object.entries(slices).map(
    ([name, slice]) => [name, { ...slice, mark: 1 }] as const,
  )

  const after = Object.entries(rootReducer(Object.fromEntries(marked), action(type)))
  const names = after.filter(([, slice]) => 'mark' in slice).map(([name]) => name)
  expect(names.join(' ')).toBe(spared)
})
