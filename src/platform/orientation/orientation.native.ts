import { lockAsync, OrientationLock } from 'expo-screen-orientation'

import type { LockOrientation } from './types'

const locks = {
  portrait: OrientationLock.PORTRAIT_UP,
  landscape: OrientationLock.LANDSCAPE,
  any: OrientationLock.DEFAULT,
}

export const lockOrientation: LockOrientation = (orientation) => {
  lockAsync(locks[orientation]).catch(() => {
    // Tablets in split view reject the lock.
  })
}
