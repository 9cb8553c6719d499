import { createStore, del, get, promisifyRequest } from 'idb-keyval'

import type { KeyValueStore } from './types'

const values = createStore('tavora', 'values')

// The first screen waits for the database, which can open while the rest of the script still runs.
if (typeof document !== 'undefined') {
  void (async () => values('readonly', () => {}))().catch(() => {
    // The first read tries again, and reports the failure.
  })
}

// A page that closes may never finish its writes to the database. So a hidden page first leaves a
// copy in `localStorage`, which is small but written at once, and the copy counts while it exists.
const toCopyKey = (key: string) => `unsaved:${key}`

const isPageHidden = () => typeof document !== 'undefined' && document.hidden

function leaveCopy(key: string, value: string) {
  try {
    localStorage.setItem(toCopyKey(key), value)
  } catch {
    // Too large. An older copy must not hide what the database is about to get.
    localStorage.removeItem(toCopyKey(key))
  }
}

const readCopy = (key: string) => localStorage.getItem(toCopyKey(key))

export const storage: KeyValueStore = {
  getItem: async (key) => readCopy(key) ?? (await get<string>(key, values)) ?? null,

  async setItem(key, value) {
    if (isPageHidden() || readCopy(key) !== null) leaveCopy(key, value)
    await values('readwrite', (store) => {
      store.put(value, key)
      // Without an explicit commit the write needs another event-loop turn, and the page may be
      // gone by then.
      store.transaction.commit()
      return promisifyRequest(store.transaction)
    })
    if (readCopy(key) === value) localStorage.removeItem(toCopyKey(key))
  },

  async removeItem(key) {
    localStorage.removeItem(toCopyKey(key))
    await del(key, values)
  },
}
