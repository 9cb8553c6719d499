import type { SessionUser, User } from '@/core/records/user'
import { initialState as session } from '@/features/session/sessionSlice'
import { configureAppStore, type StoreOptions } from '@/store/configureAppStore'
import { setNetworkState } from '@/store/shared/networkActions'
import type { AppStore } from '@/store/shared/storeHooks'

/** Accounts that the local services know: Ann has annotations, Ben has none. */
export const sampleUsers = {
  ann: {
    id: 1001,
    email: 'ann@example.org',
    name: 'Ann Lee',
    firstName: 'Ann',
    lastName: 'Lee',
    apiToken: 'sample-token-ann',
  },
  ben: {
    id: 1002,
    email: 'ben@example.org',
    name: 'Ben Ode',
    firstName: 'Ben',
    lastName: 'Ode',
    apiToken: 'sample-token-ben',
  },
} satisfies Record<string, User>

export const guest: SessionUser = { isUnregistered: true }

interface TestStoreOptions extends StoreOptions {
  online?: boolean
  /** One of `sampleUsers`, or `guest`; signed out unless given. */
  user?: SessionUser
}

/** Sets the store's network state, without starting a replay of the offline queue. */
export function setOnline(store: AppStore, online: boolean) {
  const type = online ? 'wifi' : 'none'
  store.dispatch(setNetworkState({ isConnected: online, isInternetReachable: online, type }))
}

/** The app's real store, without persistence. */
export function createTestStore({ online = true, user, ...options }: TestStoreOptions = {}) {
  const preloadedState = {
    ...(user && { session: { ...session, user } }),
    ...options.preloadedState,
  }
  const store = configureAppStore({ ...options, preloadedState })
  setOnline(store, online)
  return store
}
