import type { UseScreenReader } from './types'

// Browsers do not expose this.
export const useScreenReader: UseScreenReader = () => false
