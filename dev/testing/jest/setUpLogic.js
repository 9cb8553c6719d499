// The globals that the web implementations in `src/platform` expect and Node lacks.
require('fake-indexeddb/auto')

function createWebStorage() {
  const values = new Map()
  return {
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, String(value)),
    removeItem: (key) => void values.delete(key),
    clear: () => values.clear(),
  }
}

Object.assign(globalThis, {
  __DEV__: true,
  // With Node's own, the tests would depend on the machine's language.
  navigator: undefined,
  localStorage: createWebStorage(),
  sessionStorage: createWebStorage(),
})
