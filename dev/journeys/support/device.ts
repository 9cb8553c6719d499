import type { Page, Route } from '@playwright/test'
import type { Stage } from './startStage'

export type Device = ReturnType<typeof createDevice>

/** Controls for the device that the page simulates. */
export function createDevice(page: Page, stage: Stage) {
  const context = page.context()
  const appFiles = `${stage.url}/**`

  async function serveAppFile(route: Route) {
    const file = await fetch(route.request().url())
    const body = Buffer.from(await file.arrayBuffer())
    await route.fulfill({
      status: file.status,
      contentType: file.headers.get('content-type') ?? '',
      body,
    })
  }

  const withStore = (key: string, value?: string) =>
    page.evaluate(accessStoredValues, { key, value })

  return {
    /**
     * Cuts the connection. The app's own files stay reachable, as on a phone, so it can restart.
     */
    async goOffline() {
      await context.route(appFiles, serveAppFile)
      // A page served by a Playwright route no longer counts as local, and needs permission to
      // reach localhost.
      await context.grantPermissions(['local-network-access']).catch(() => {
        // Older browsers know neither the permission nor the restriction.
      })
      await stage.services.setOffline(true)
      await context.setOffline(true)
    },
    async goOnline() {
      await stage.services.setOffline(false)
      await context.setOffline(false)
      // The route stays registered: removing it would fail the requests it is handling.
    },
    /** A value of the key-value store, or null. The app has to be open. */
    readStored: async (key: string) => (await withStore(key))[key] ?? null,
    /** The values of all keys that begin like this, as one write of the app has left them. */
    readStoredUnder: (prefix: string) => withStore(prefix),
    writeStored: async (key: string, value: string) => void (await withStore(key, value)),
  }
}

/** Runs in the page, on the database of src/platform/storage/storage.ts. */
function accessStoredValues({ key, value }: { key: string; value?: string }) {
  return new Promise<Record<string, string>>((resolve, reject) => {
    const opening = indexedDB.open('tavora')
    opening.onupgradeneeded = () => opening.result.createObjectStore('values')
    opening.onerror = () => reject(new Error('The key-value store does not open.'))
    opening.onsuccess = () => {
      const transaction = opening.result.transaction('values', 'readwrite')
      const values = transaction.objectStore('values')
      if (value !== undefined) values.put(value, key)
      const range = IDBKeyRange.bound(key, `${key}\uffff`)
      const names = values.getAllKeys(range) as IDBRequest<string[]>
      const texts = values.getAll(range) as IDBRequest<string[]>
      transaction.oncomplete = () =>
        resolve(Object.fromEntries(names.result.map((name, n) => [name, texts.result[n] ?? ''])))
      transaction.onabort = () => reject(new Error(`"${key}" could not be read or written.`))
      opening.result.close()
    }
  })
}
