import { appState } from './appState'

type Subscribe = (listener: () => void) => () => void

/**
 * Makes a subscription for what is only shown: silent in the background, up to date on return.
 * Android mounts nothing in the background, but keeps every update of the screen. After an hour of
 * listening, all of them at once would freeze the app.
 */
export const subscribeInFront =
  (subscribe: Subscribe): Subscribe =>
  (listener) => {
    const notify = () => void (appState.current() !== 'background' && listener())
    const subscriptions = [subscribe(notify), appState.subscribe(notify)]
    return () => subscriptions.forEach((unsubscribe) => unsubscribe())
  }
