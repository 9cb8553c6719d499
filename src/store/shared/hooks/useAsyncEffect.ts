import { useEffect, type DependencyList } from 'react'

import { log } from '@/core/utils/log'

/** An effect that may wait. The undo it yields is called even when it arrives late. */
export function useAsyncEffect(effect: () => Promise<(() => void) | void>, deps: DependencyList) {
  useEffect(() => {
    const running = effect().catch((error: unknown) => log('Effect failed', error))
    return () => void running.then((undo) => undo?.())
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the caller names them
  }, deps)
}
