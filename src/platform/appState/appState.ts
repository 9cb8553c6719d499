import type { AppState } from './types'

const page = typeof document === 'undefined' ? undefined : document

export const appState: AppState = {
  current: () => (page?.hidden ? 'background' : 'active'),
  subscribe(listener) {
    const onChange = () => listener(appState.current())
    page?.addEventListener('visibilitychange', onChange)
    return () => page?.removeEventListener('visibilitychange', onChange)
  },
}
