require('react-native-gesture-handler/jestSetup')
require('@shopify/flash-list/jestSetup')

// The real provider renders nothing until the native side reports the insets.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
)

jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock'),
)

jest.mock('expo-sqlite/kv-store', () => {
  const values = new Map()
  const Storage = {
    getItem: async (key) => values.get(key) ?? null,
    setItem: async (key, value) => void values.set(key, value),
    multiSet: async (items) => items.forEach(([key, value]) => values.set(key, value)),
    removeItem: async (key) => void values.delete(key),
  }
  return { __esModule: true, default: Storage, Storage, AsyncStorage: Storage }
})

jest.mock('expo-secure-store', () => {
  const secrets = new Map()
  return {
    getItemAsync: async (key) => secrets.get(key) ?? null,
    setItemAsync: async (key, value) => void secrets.set(key, value),
    deleteItemAsync: async (key) => void secrets.delete(key),
  }
})

// Loading it needs a native module; a test that plays audio mocks the engine with `fakeEngine`.
jest.mock('expo-audio', () => ({}))

// Jest's `Modal` never reports its dismissal, for which the next one waits. The phone walk covers it.
jest.mock('@/platform/modal/StackingModal', () => ({
  StackingModal: require('react-native').Modal,
}))
