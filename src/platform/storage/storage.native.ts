import database from 'expo-sqlite/kv-store'

import type { Storage } from './types'

let previous: Promise<unknown> = Promise.resolve()

/** The database works on several threads, where an older write could overtake a newer one. */
function afterLastCall<T>(call: () => Promise<T>): Promise<T> {
  const result = previous.then(call, call)
  previous = result
  return result
}

export const storage: Storage = {
  getItem: (key) => afterLastCall(() => database.getItem(key)),
  setItem: (key, value) => afterLastCall(() => database.setItem(key, value)),
  setItems: (items) => afterLastCall(() => database.multiSet(items)),
  removeItem: (key) => afterLastCall(() => database.removeItem(key)),
}
