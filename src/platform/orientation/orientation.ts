import type { LockOrientation } from './types'

interface LockableOrientation extends ScreenOrientation {
  lock?: (orientation: string) => Promise<void>
}

export const lockOrientation: LockOrientation = (orientation) => {
  const screenOrientation: LockableOrientation | undefined = screen.orientation
  screenOrientation?.lock?.(orientation).catch(() => {
    // Browsers allow the lock only on phones, and there only in full screen.
  })
}
