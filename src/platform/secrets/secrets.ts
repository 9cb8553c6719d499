import { storage } from '../storage/storage'
import type { KeyValueStore } from '../storage/types'

// A browser has no secure store, and a sign-in must survive a reload and reach a new tab. So
// secrets are kept in the key-value store there, guarded only by the page's origin.
export const secrets: KeyValueStore = storage
