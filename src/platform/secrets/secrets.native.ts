import * as SecureStore from 'expo-secure-store'

import type { KeyValueStore } from '../storage/types'

// The app also runs while the phone is locked, and may even start then, for audio and downloads.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK }

export const secrets: KeyValueStore = {
  getItem: (key) => SecureStore.getItemAsync(key, options),
  setItem: (key, value) => SecureStore.setItemAsync(key, value, options),
  removeItem: (key) => SecureStore.deleteItemAsync(key, options),
}
