/**
 * A persistent key-value store of strings. Calls take effect in the order in which they were made.
 */
export interface KeyValueStore {
  getItem(key: string): Promise<string | null>
  setItem(key: string, value: string): Promise<void>
  removeItem(key: string): Promise<void>
}
