import type { KeyValueStore } from '@/platform/storage/types'

/** A key-value store or secret store for tests. */
export function createMemoryStorage(entries: Record<string, string> = {}): KeyValueStore {
  const values = new Map(Object.entries(entries))
  return {
    getItem: async (key) => values.get(key) ?? null,
    setItem: async (key, value) => void values.set(key, value),
    removeItem: async (key) => void values.delete(key),
  }
}
