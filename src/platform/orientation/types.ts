export type Orientation = 'portrait' | 'landscape'

/** Holds the screen in one orientation where the device allows that. Never fails. */
export type LockOrientation = (orientation: Orientation) => void
