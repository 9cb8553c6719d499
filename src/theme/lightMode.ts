import { storage } from '@/platform/storage/storage'

const STORAGE_KEY = 'isLightModeEnabled'

/** The whole app waits for the answer, so a store that hangs must not keep it. */
const READ_TIMEOUT = 1000

/** The stored choice of the light look; false when there is none or it cannot be read. */
export function readLightMode() {
  return new Promise<boolean>((resolve) => {
    const timer = setTimeout(resolve, READ_TIMEOUT, false)
    void storage
      .getItem(STORAGE_KEY)
      .then(
        (text) => resolve(text === 'true'),
        () => resolve(false),
      )
      .finally(() => clearTimeout(timer))
  })
}

export function storeLightMode(isLightMode: boolean) {
  storage.setItem(STORAGE_KEY, JSON.stringify(isLightMode)).catch(() => {
    // The look still changes; the next start merely returns to the earlier one.
  })
}
