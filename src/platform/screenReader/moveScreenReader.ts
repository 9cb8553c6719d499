import type { MoveScreenReader } from './types'

// A browser's screen reader follows the focus.
export const moveScreenReader: MoveScreenReader = () => undefined
