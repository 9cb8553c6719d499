import type { Drag } from './types'

/** On phones an active gesture cancels the press by itself. */
export const preventClickAfterDrag: Drag['preventClickAfterDrag'] = () => undefined
