import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'
import { useEffect, useId, useSyncExternalStore } from 'react'

import { appState } from '../appState/appState'

function ignoreRejection() {
  // A device that saves power may refuse; the screen then dims as usual.
}

/** Keeps the screen on while `isWanted` and the app is in the foreground. */
export function useKeepAwake(isWanted: boolean) {
  const tag = useId()
  const isInFront = useSyncExternalStore(appState.subscribe, appState.current) !== 'background'

  useEffect(() => {
    if (!isWanted || !isInFront) return
    const granted = activateKeepAwakeAsync(tag)
    granted.catch(ignoreRejection)
    return () => void granted.then(() => deactivateKeepAwake(tag)).catch(ignoreRejection)
  }, [isWanted, isInFront, tag])
}
