import { AppState as NativeAppState, type AppStateStatus } from 'react-native'

import type { AppState, AppStatus } from './types'

const toStatus = (state: AppStateStatus): AppStatus =>
  state === 'active' || state === 'background' ? state : 'inactive'

export const appState: AppState = {
  current: () => toStatus(NativeAppState.currentState),
  subscribe(listener) {
    const subscription = NativeAppState.addEventListener('change', (state) =>
      listener(toStatus(state)),
    )
    return () => subscription.remove()
  },
}
