import type { Drag } from './types'

// On phones an active gesture cancels the press and the scrolling by itself.
export const preventClickAfterDrag: Drag['preventClickAfterDrag'] = () => undefined
export const preventScrollDuringDrag: Drag['preventScrollDuringDrag'] = () => undefined
