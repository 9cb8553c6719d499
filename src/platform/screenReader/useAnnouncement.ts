import type { UseAnnouncement } from './types'

// Browsers announce what appears in an element with the role "alert" or "status".
export const useAnnouncement: UseAnnouncement = () => undefined
