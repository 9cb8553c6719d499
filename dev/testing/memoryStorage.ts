/*
 * Holds string values in a `Map` behind the asynchronous storage interface. The given entries are
 * copied into it, so later writes leave the caller's record as it was.
 */
import type { Storage } from '@/platform/storage/types'

/** A key-value store or secret store for tests. */
export function createMemoryStorage(entries: Record<string, string> = {}): Storage {
  const values = new Map(Object.entries(entries))
  return {
    getItem: async (key) => values.get(key) ?? null,
    setItem: async (key, value) => void values.set(key, value),
    setItems: async (items) => items.forEach(([key, value]) => values.set(key, value)),
    removeItem: async (key) => void values.delete(key),
  }
}
