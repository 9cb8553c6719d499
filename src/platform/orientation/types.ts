export type Orientation = 'portrait' | 'landscape' | 'any'

/** Locks the screen orientation where the device allows it; `any` unlocks it. Never rejects. */
export type LockOrientation = (orientation: Orientation) => void
