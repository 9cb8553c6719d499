/*
 * Drives `createTreeStorage` over an in-memory storage, where a fresh instance stands for a
 * restart: it knows only what `read` finds.
 */
import { storage } from '@/platform/storage/storage'
import { range } from '@dev/services/values'
import { createMemoryStorage } from '@dev/testing/memoryStorage'

import type { Entries, Tree } from './tree'
import { createTreeStorage } from './treeStorage'

const tree: Tree = {
  key: 'test',
  version: 1,
  partDepths: { days: 1 },
  toEntries: (state) => ({ ...state }),
  toSlices: (entries) => entries,
  convert: (stored) => Promise.resolve(stored),
}

const toDay = (id: number, word: string) => ({ id, text: word.repeat(300) })
/**
 * A day takes about 1,820 characters, so 200 make some 364,000: three blocks just over 100,000 and
 * a shorter fourth.
 */
const days = range(1, 200).map((id) => toDay(id, 'Amen. '))

async function restart() {
  const { read, write } = createTreeStorage(tree)
  return { stored: await read({ days: [] }), write }
}

it('writes only the blocks of a large entry that change, and leaves none once it is small', async () => {
  Object.assign(storage, createMemoryStorage())
  await createTreeStorage(tree).write({ days })

  const { stored, write } = await restart()
  expect(stored).toEqual({ days })
  const setItems = jest.spyOn(storage, 'setItems')
  const lengthOf = (value: unknown) => JSON.stringify(value).length
  // Both words have six characters, so the later block boundaries stay put and a single block
  // differs.
  const changed: Entries = { days: days.with(99, toDay(100, 'Read. ')) }
  await write(changed)
  expect(lengthOf(setItems.mock.calls)).toBeLessThan(lengthOf(days) / 2)
  expect((await restart()).stored).toEqual(changed)

  setItems.mockClear()
  await write({ days: [] })
  const emptied = setItems.mock.calls[0]?.[0].filter(([, text]) => text === '')
  // An empty list is stored inline, so the four old block keys are overwritten with empty text.
  expect(emptied).toHaveLength(4)
  expect((await restart()).stored).toEqual({ days: [] })
})
