import { withTimeout } from '@/core/utils/withTimeout'
import { storage } from '@/platform/storage/storage'

const STORAGE_KEY = 'isLightModeEnabled'

/** The whole app waits for this read, so a storage that hangs must not block it. */
const READ_TIMEOUT = 1000

/**
 * Whether light mode is stored as on; false when nothing is stored or it cannot be read in time.
 * `eventually` has no time limit.
 */
export function readLightMode() {
  const eventually = storage.getItem(STORAGE_KEY).then(
    (text) => text === 'true',
    () => false,
  )
  return { inTime: withTimeout(eventually, READ_TIMEOUT).catch(() => false), eventually }
}

export function storeLightMode(isLightMode: boolean) {
  storage.setItem(STORAGE_KEY, JSON.stringify(isLightMode)).catch(() => {
    // The theme still changes; the next launch just returns to the previous one.
  })
}
