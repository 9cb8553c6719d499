import type { UseScreenReader } from './types'

// Browsers do not tell.
export const useScreenReader: UseScreenReader = () => false
