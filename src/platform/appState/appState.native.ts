import { AppState as NativeAppState } from 'react-native'

import type { AppState, AppStatus } from './types'

const toStatus = (state?: string | null): AppStatus =>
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
