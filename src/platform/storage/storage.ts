import { createStore, del, get, promisifyRequest } from 'idb-keyval'

import type { Items, Storage } from './types'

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

/** Begins with its length: a copy that was cut off must not hide what the database holds. */
const toCopy = (value: string) => `${value.length}:${value}`

function readCopy(key: string) {
  const copy = localStorage.getItem(toCopyKey(key)) ?? ''
  const value = copy.slice(copy.indexOf(':') + 1)
  return copy === toCopy(value) ? value : null
}

function leaveCopies(items: Items) {
  try {
    for (const [key, value] of items) localStorage.setItem(toCopyKey(key), toCopy(value))
  } catch {
    // Too large. An older copy must not hide what the database is about to get.
    for (const [key] of items) localStorage.removeItem(toCopyKey(key))
  }
}

async function setItems(items: Items) {
  if (isPageHidden() || items.some(([key]) => readCopy(key) !== null)) leaveCopies(items)
  await values('readwrite', (store) => {
    for (const [key, value] of items) store.put(value, key)
    // Without an explicit commit the write needs another event-loop turn, and the page may be
    // gone by then.
    store.transaction.commit()
    return promisifyRequest(store.transaction)
  })
  for (const [key, value] of items) {
    if (readCopy(key) === value) localStorage.removeItem(toCopyKey(key))
  }
}

export const storage: Storage = {
  getItem: async (key) => readCopy(key) ?? (await get<string>(key, values)) ?? null,
  setItem: (key, value) => setItems([[key, value]]),
  setItems,

  async removeItem(key) {
    localStorage.removeItem(toCopyKey(key))
    await del(key, values)
  },
}
