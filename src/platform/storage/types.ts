/**
 * A persistent key-value store of strings. Calls take effect in the order in which they were made.
 */
export interface KeyValueStore {
  getItem(key: string): Promise<string | null>
  setItem(key: string, value: string): Promise<void>
  removeItem(key: string): Promise<void>
}

export type Items = [key: string, value: string][]

export interface Storage extends KeyValueStore {
  /** Sets all of the values or, if it fails or the app ends, none. */
  setItems(items: Items): Promise<void>
}
