export type Orientation = 'portrait' | 'landscape' | 'any'

/** Holds the screen in one orientation where the device allows that; `any` lets go. Never fails. */
export type LockOrientation = (orientation: Orientation) => void
