import { merge } from './merge'

it('merges records by key and lists by position, changing neither argument', () => {
  type Result = { id?: number; name?: string | null; hasAudio?: boolean }
  const results: Result[] = [
    { id: 1, name: 'a' },
    { id: 2, name: 'b' },
  ]
  const base = { results }
  const before = JSON.stringify(base)

  const merged = merge(base, {
    results: [{ name: undefined, hasAudio: true }, { name: null }, { id: 3 }],
  })

  expect(merged.results).toEqual([
    { id: 1, name: 'a', hasAudio: true },
    { id: 2, name: null },
    { id: 3 },
  ])
  expect(JSON.stringify(base)).toBe(before)
})

it('refuses the keys that lead to a prototype, also where the base has nothing', () => {
  const hostile: unknown = JSON.parse('{"__proto__":{"a":1},"b":[{"constructor":{"a":1}}]}')
  const merged = merge<unknown>({}, hostile)
  expect(merged).toEqual({ b: [{}] })
  expect(merged).not.toHaveProperty('a')
})
